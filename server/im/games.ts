import { MessageKind } from '@contract/codes'
import { oneOf } from '../people/random'

/** The questions of topics, each with its answers. */
const TOPICS: readonly (readonly [title: string, ...options: string[]])[] = [
  ['周末想怎么过？', '睡到自然醒', '出门走走', '约朋友吃饭', '在家追剧'],
  ['如果我们吵架了，你会？', '先哄哄再说', '冷静一会儿', '讲道理讲到赢'],
  ['第一次见面去哪里？', '喝咖啡', '看电影', '吃火锅', '随便走走'],
  ['你更喜欢哪种陪伴？', '每天聊一会儿', '偶尔聊很久', '不说话也可以'],
  ['下雨天最适合做什么？', '睡觉', '听歌', '吃点热乎的', '想一个人'],
  ['你睡前最后一件事是？', '刷手机', '看书', '和喜欢的人说晚安'],
  ['收到哪种礼物最开心？', '一束花', '亲手做的东西', '一顿大餐', '一张车票'],
  ['你觉得浪漫是什么？', '记得小事', '突然出现', '一起变老'],
  ['只能带一样东西去海边，你带？', '相机', '吉他', '西瓜', '你'],
  ['喜欢一个人，你会？', '直接说', '慢慢暗示', '等对方先开口'],
  ['早餐你选？', '豆浆油条', '咖啡面包', '一碗热面', '不吃，多睡十分钟'],
  ['旅行时你负责？', '做攻略', '拍照片', '带零食', '跟着走就好'],
]

const TRUTHS = [
  '最近一次心动是什么时候？',
  '手机里最舍不得删的照片是什么？',
  '你做过最勇敢的一件事是什么？',
  '你最怕别人误会你什么？',
  '第一眼看到对方资料时，你在想什么？',
  '有没有一首歌，一听就想起某个人？',
  '你撒过的最可爱的谎是什么？',
  '理想中的一天是怎么过的？',
]

const DARES = [
  '用语音唱一句你最拿手的歌',
  '拍一张你现在看到的风景发过来',
  '用三个词夸夸对方',
  '学一声猫叫，用语音发过来',
  '把你的晚饭描述得让对方流口水',
  '给对方取一个专属昵称',
  '用方言说一句“很高兴认识你”',
  '写一首四句的打油诗送给对方',
]

/** How long a challenge stays open, in seconds. */
export const CHALLENGE_TIME = 10 * 60

type Random = () => number

export const throwDice = (random: Random) => 1 + Math.floor(random() * 6)

export function topic(random: Random): { title: string; option: string[] } {
  const [title, ...option] = oneOf(TOPICS, random)
  return { title, option }
}

/**
 * Chooses the task of a challenge by chance. `r_uid` is the user who has to do it: the one with the lower throw, or 0
 * for both users if the throws are equal.
 */
export function outcome(
  kind: number,
  challenge: { user: number; dice: number },
  reply: { user: number; dice: number },
  random: Random,
): { content: string; r_uid: number } {
  const content = oneOf(kind === MessageKind.TRUTH ? TRUTHS : DARES, random)
  if (challenge.dice === reply.dice) return { content, r_uid: 0 }
  return { content, r_uid: challenge.dice < reply.dice ? challenge.user : reply.user }
}
