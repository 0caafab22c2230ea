import { MessageKind } from '@contract/codes'
import { age } from '../time'
import type { Account } from '../account'
import { oneOf } from './random'

const { TEXT, VOICE, VIDEO_CALL, PICTURE, GREETING, GIFT, STICKER, VOICE_CALL, BLIND_BOX, CHALLENGE_REPLY } =
  MessageKind

type Random = () => number

/** The answers to a text. The first pattern that matches the text decides. */
const TALK: readonly [pattern: RegExp, answers: readonly string[]][] = [
  [
    /晚安|睡了|先睡|困了/,
    ['晚安，做个好梦🌙', '早点睡，明天见～', '好，盖好被子，晚安', '晚安呀，明天记得来找我聊天'],
  ],
  [
    /早安|早上好|^早[呀啊]?[!！~～]*$/,
    ['早呀，吃早饭了吗？', '早上好，今天也要开心☀️', '早～我刚醒，头发还是炸的'],
  ],
  [/再见|拜拜|先忙|去忙|下次聊/, ['去吧去吧，忙完来找我', '好的，回头聊～', '拜拜👋 别忘了我哦']],
  [
    /在干嘛|在做什么|干什么呢|忙吗|在吗/,
    [
      '刚忙完，正好在看手机，你呢？',
      '在的在的，在发呆',
      '在听歌，顺便等人来找我聊天',
      '刚吃完饭，准备出门走走',
      '没干嘛呀，窝在沙发上',
    ],
  ],
  [/哪里人|在哪|哪个城市|坐标/, ['我在%city，你呢？', '%city的，来过吗？', '%city～来玩的话我请你吃好吃的']],
  [/多大|几岁|年龄|哪年/, ['%age啦，看着像吗？', '%age，正是好好过日子的年纪', '今年%age，你呢？']],
  [/工作|上班|职业|做什么的/, ['%work', '%work，你呢？']],
  [/单身|对象|男朋友|女朋友/, ['单身呀，不然怎么会在这里～', '一个人挺久了，你呢？', '还在等一个聊得来的人']],
  [
    /爱好|喜欢什么|兴趣/,
    ['我呀，资料里都写着呢，你看了没？', '喜欢走路、听歌、吃好吃的，你呢？', '最近在学做菜，暂时还能吃'],
  ],
  [
    /周末|放假|假期/,
    ['周末一般睡到自然醒，再出门觅食', '想去爬山，就缺个搭子', '还没想好，你有什么推荐吗？'],
  ],
  [
    /吃饭|吃了|好吃|火锅|奶茶|咖啡|饿/,
    ['被你说饿了😋', '吃啦，吃了碗面，加了两个蛋', '还没呢，你有推荐的吗？', '我对好吃的没有抵抗力'],
  ],
  [
    /天气|下雨|好热|好冷|太阳/,
    ['%city今天挺舒服的，你那边呢？', '记得带伞呀', '这种天气最适合窝在家里聊天了'],
  ],
  [
    /漂亮|好看|可爱|帅|美/,
    ['哪有，你嘴真甜😊', '谢谢夸奖，今天的快乐是你给的', '照片骗人的，真人更普通一点哈哈'],
  ],
  [
    /微信|电话|手机号|加个|见面|约/,
    ['先在这里多聊聊吧，不着急～', '慢慢来嘛，聊熟了再说', '这里聊也挺好的呀'],
  ],
  [/转账|借钱|投资|红包/, ['钱的事就不聊啦，聊点开心的']],
  [
    /唱歌|音乐|歌/,
    ['最近单曲循环一首老歌，越听越上头', '我五音基本都在，就是位置不太对', '你先唱一句，我再唱'],
  ],
  [/电影|追剧|综艺/, ['最近剧荒，求推荐！', '喜欢看老电影，爆米花要甜的', '上次看电影看哭了，不许笑我']],
  [/猫|狗|宠物/, ['好想看照片！', '小动物是世界上最好的朋友', '我也想养，就怕照顾不好']],
  [
    /累|烦|难过|不开心|心情不好|压力/,
    ['抱抱你，想说说吗？我听着', '辛苦啦，今天对自己好一点', '那就先什么都不想，歇一会儿'],
  ],
  [/哈哈|笑死|233/, ['笑什么呀，说来听听', '你笑点好低，我喜欢', '哈哈哈哈哈']],
  [/谢谢|多谢/, ['客气啥～', '不谢，下次请我喝奶茶就行']],
  [/想你|喜欢你|爱你/, ['这么快的吗😳', '油嘴滑舌，不过我爱听', '那你多来找我聊天呀']],
  [
    /^(你好|您好|嗨|哈喽|hi|hello|hey)/i,
    ['你好呀，很高兴认识你～', '嗨！今天过得怎么样？', '你好你好，终于有人来找我说话了'],
  ],
  [/[?？吗呢]$/, ['嗯……让我想想', '你猜？', '这个问题有点意思，你先说说你的', '差不多是吧，你呢？']],
]

const ANYTHING = [
  '真的呀？然后呢？',
  '有意思，多说一点',
  '嗯嗯，我在听',
  '我也这么觉得',
  '和你聊天挺轻松的',
  '原来如此，长见识了',
  '那你当时怎么想的？',
  '哈哈，你还挺可爱的',
  '说到这个，我也有过差不多的事',
  '好呀好呀',
  '你平时都这么会聊天吗？',
  '等一下，我去倒杯水，你继续说',
]

const CALLED = [
  '刚刚不太方便通话，我们先打字聊好不好？',
  '这会儿接不了电话，想说什么打字告诉我呀',
  '有点害羞，熟一点再通话吧😊',
]

/** What simulated people write after a call that was answered. */
const TALKED = [
  '刚才聊得好开心，下次继续呀～',
  '和你聊天时间过得好快，还没聊够呢',
  '有点事先挂啦，晚点再找你聊😊',
  '你比资料里写的还有意思，下次再聊呀',
]

/** The answers to messages that are not texts, by kind of message. */
const REACTIONS: Record<number, readonly string[]> = {
  [VOICE]: ['声音好好听，再说一句？', '听了两遍，还想再听', '听到啦，声音比我想的温柔'],
  [VIDEO_CALL]: CALLED,
  [PICTURE]: ['好好看！在哪里拍的？', '这张可以当壁纸了', '照片收到，心情都变好了'],
  [GREETING]: [
    '你好呀，很高兴认识你～',
    '嗨，谢谢你来打招呼😊',
    '哈喽，看到你的消息啦',
    '你好，今天过得怎么样？',
  ],
  [GIFT]: ['哇，谢谢你！太破费啦', '收到礼物啦，开心一整天🎁'],
  [STICKER]: ['这个表情好可爱', '哈哈哈偷走了', '你表情包真多'],
  [VOICE_CALL]: CALLED,
  [CHALLENGE_REPLY]: ['哈哈，愿赌服输', '这一局有点刺激', '再来一局？'],
}

const JOBS = [
  '做销售的，每天说很多话',
  '做人事的，看过很多简历',
  '做贸易的，经常倒时差',
  '跑物流的，路上风景不错',
  '做服务行业的，站一天脚会酸',
  '自己开了个小店',
  '做金融的，听着高大上，其实天天加班',
  '做建筑的，画图画到头秃',
  '在医院上班，作息不太规律',
  '做传媒的，拍拍剪剪',
  '做法律的，很讲道理',
  '互联网打工人，懂的都懂',
  '当老师的，嗓子不太好',
  '在单位上班，朝九晚五',
  '还在上学，论文还没写完',
  '跟土地和树打交道的',
  '什么都做一点，比较自由',
]

/** An answer of this person to a message. If possible, it is a line that is not yet in `said`. */
export function answerTo(
  me: Account,
  { kind, text, hasTalked }: { kind: number; text: string; hasTalked: boolean },
  said: readonly string[],
  random: Random,
  now: number,
): string {
  const reactions = hasTalked ? TALKED : REACTIONS[kind === BLIND_BOX ? GIFT : kind]
  const fitting = kind === TEXT ? TALK.find(([pattern]) => pattern.test(text))?.[1] : reactions
  const fresh = (lines: readonly string[] = []) =>
    lines
      .map((line) =>
        line
          .replace('%city', me.town || '外地')
          .replace('%age', String(age(me.birthday, now)))
          .replace('%work', JOBS[me.work - 1] ?? '什么都做一点，比较自由'),
      )
      .filter((line) => !said.includes(line))
  const lines = fresh(fitting)
  if (lines.length > 0) return oneOf(lines, random)
  const others = fresh(ANYTHING)
  return oneOf(others.length > 0 ? others : ANYTHING, random)
}
