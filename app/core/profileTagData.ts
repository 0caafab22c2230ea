/** Tags by which people describe themselves. Profiles store their numbers, so no tag may be moved or removed. */
const data = [
  '你永远是对的',
  '消息秒回',
  '艺术生',
  '奶茶控',
  '跳舞',
  '高冷',
  '不抽烟',
  '想被爱',
  '滴酒不沾',
  '离乡打工人',
  '被催婚ing',
  '品茶',
  '逃离北上广',
  '王者滴滴',
  '爱运动',
  '夜班族',
  '快递员',
  '外卖员',
  '农民',
  '喜欢做饭',
  '工具人',
  '斜杠青年',
  '永远喜欢',
  '总在深夜胡思乱想',
  '单身等撩',
  '健身',
  '模特',
  '创过业',
  '想要甜甜的恋爱',
  '等你主动',
  '老实孩子',
  '直男',
  '钓鱼永不空军',
  '自己当老板',
  '高冷',
  '等你主动社畜',
  '吃鸡',
  '佛系聊天',
  '随时领证',
  '带过娃',
  '爱干净',
  '拖延症',
  '爱猫爱狗',
  '导游',
  '永远在减肥',
  '旅行',
  '滑板',
  '独自旅行过',
  '随便逛逛',
  'cpdd',
  '文静',
  '勇敢',
  '张扬',
  '喜欢钓鱼',
  '吃苦耐劳',
]

/** Each colour is for five tags in a row, and the last one also for all further tags. */
const colours = [
  '#a164f0',
  '#ff6199',
  '#6bbce9',
  '#ecb370',
  '#a6c47a',
  '#32c2a7',
  '#2b8ffe',
  '#ffa101',
  '#e67965',
]

export const ProfileTagData = {
  /** The texts of all tags, in the order of their numbers. */
  all: data as readonly string[],

  /** Reads the tag numbers of a profile, such as "3,17,42". Numbers without a tag are left out. */
  formatTag: (text: string): number[] =>
    text
      .split(',')
      .map(Number)
      .filter((tag) => data[tag - 1] !== undefined),

  /** The text of a tag. Tag numbers start at 1, but `index` starts at 0, here and in `getColor`. */
  getOnes: (index: number): string => data[index],

  getColor: (index: number): string => colours[Math.min(Math.floor(index / 5), colours.length - 1)],
}
