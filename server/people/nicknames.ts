const words = (text: string) => text.split(' ')

const FIRST = words(
  '晚风 南栀 星野 山月 初夏 青柠 海盐 白茶 半夏 云朵 橘子 春日 清欢 北巷 长街 旧梦 小满 雪梨 柚子 松间 落日 深海 薄荷 月光 麦田 纸鸢 风铃 夏夜 木棉 远山 微雨 荔枝 银杏 江南 桂花 梧桐 候鸟 林间 浅川 暮色 蓝莓 鲸落 朝露 芦苇 星河 乌龙 竹影 江畔 屋顶 窗边 糖罐 银河 冬雪 拾光 花间 故里 巷口 秋水 向晚 灯火 渡口 苔痕 野径 杏花',
)
const SECOND = words(
  '不语 有信 向暖 慢慢 微甜 拿铁 邮局 不晚 知意 入梦 听雨 捕手 来信 漫游 汽水 等风 在逃 有光 未眠 浅唱 清酒 日记 同学 书店 漫步 未央 可期 如初 有约 散步 电台 收藏家 温柔 不打烊 入怀 小站 便利店 晚安 归人 有酒 相逢 与你 观察员 失眠 奶盖 画师 和猫 旅人 发呆 有期 如歌 三两 来客 住客 小记 打烊 请回答 成诗 不加冰 逢春 见你',
)

export const NICKNAMES = FIRST.length * SECOND.length

/** The nickname with this number. All pairs of words are used before one is repeated. */
export function nickname(number: number): string {
  const pair = (number * 1597) % NICKNAMES
  return FIRST[pair % FIRST.length]! + SECOND[Math.floor(pair / FIRST.length)]!
}

const FAMILY = [...'王李张刘陈杨黄赵周吴徐孙马朱胡郭何林高罗']
const GIVEN = words('静 婷 雪 晓雨 思远 雨桐 梓涵 佳怡 文博 丽华 子轩 欣 浩然 敏 志强 梦洁 建国 芳 一鸣 可欣')

/** The name on the identity card of the person with this number. */
export const legalName = (number: number): string =>
  FAMILY[number % FAMILY.length]! + GIVEN[Math.floor(number * 7 + number / FAMILY.length) % GIVEN.length]!
