import { AwardKind } from '@contract/codes'
import { REPORT_REASONS } from '@contract/reportReasons'

/** A text for each `AwardKind`. */
type AwardTexts = Readonly<Record<number, string | undefined>>

export interface ReadingPrompt {
  /** How the user should read the text. */
  title: string
  /** The text to read aloud. */
  value: string
}

const sameWords = '你是不是喜欢我 \n请从这句话里找出重复的字。'

const voiceText: readonly ReadingPrompt[] = [
  { title: '一本正经读出来☺️', value: sameWords },
  {
    title: '深情的说出来🌟',
    value: '你是朝露，\n是晚星，\n是我一切欢喜，\n我舔舐你的眼睛，\n未饮酒，已酩酊。',
  },
  { title: '带着感情的说☺️', value: '我可以陪你熬夜，\n也会劝你早睡，\n但最好的状态是咱们一起上分！' },
  { title: '深情的说出来🌟', value: '喜欢你的人很多，\n不缺我一个；\n我喜欢的人很少，\n除了你就没了' },
  { title: '试着饱含深情的读出来', value: '我能想到最浪漫的事，\n就是和你一起慢慢变老' },
  { title: '试着傲娇的说😭', value: '你要是愿意，\n我就永远爱你，\n你要是不愿意，\n我就永远相思。' },
  {
    title: '带着豪情壮志读一下🐸',
    value: '这辈子就跟我在一起吧，\n不行的话我在等等，\n还不行的话我再想想别的办法',
  },
  {
    title: '试着傲娇的说😭',
    value: '这种热死人的天气适合表白，\n成功了可以一起喝冰，\n要是失败了也没关系，\n至少心已经凉了半截。',
  },
]

const sayHelloVoiceText: readonly ReadingPrompt[] = [
  { title: '试着傲娇的说😭', value: '不敢问你喜欢什么样的女生(男生) \n我怕我全符合' },
  { title: '带着感情的说☺️', value: '希望熬过孤独的你，\n能活成自己喜欢的样子。' },
  { title: '用萝莉音说😍', value: '以后你去哪都要把我带上，\n我很乖不会给你添麻烦' },
  {
    title: '认真脸跟你讲哦😤',
    value: '那种说话超级搞笑、\n脾气特别好、\n体贴温柔的人真的无可挑剔，\n比如我。',
  },
  { title: '试着傲娇的说😭', value: '你是往日的情书，\n是落日的余情未了' },
  { title: '带着豪情壮志读一下🐸', value: '我们的故事，\n需要你主动一点才可以，\n不能只靠我一个人主动哦~' },
  { title: '用萝莉音说😍', value: '我只是个幼儿园毕业十几年的孩子，\n为什么我要面对那么多' },
  { title: '试着傲娇的说😭', value: sameWords },
]

/** Fixed lists that several screens share. Contact kinds and report reasons are sent by their position, from 1. */
export const System = {
  AWARD_TYPE_TO_TEXT: {
    1: '金豆',
    2: '积分',
    3: '礼物',
    4: '道具',
    5: '聊天卡',
    6: '搭讪卡',
    7: '视频券',
    8: '匹配券',
  } as AwardTexts,

  /** Names of pictures in res/image/common/. */
  AWARD_TYPE_TO_IMAGE: {
    1: 'coin',
    2: 'score',
    3: 'coin',
    4: 'coin',
    5: 'chat_card',
    6: 'accost_card',
    7: 'private_coupon',
    8: 'grab_coupon',
  } as AwardTexts,

  AWARD_TYPE_TO_UNIT_TEXT: {
    1: '',
    2: '',
    3: '个',
    4: '天',
    5: '张',
    6: '张',
    7: '张',
    8: '张',
  } as AwardTexts,

  GIFT_NUM_DESC: [
    { key: '1', desc: '一见倾心', num: 1 },
    { key: '10', desc: '十全十美', num: 10 },
    { key: '30', desc: '三生有幸', num: 30 },
    { key: '66', desc: '六七大顺', num: 66 },
    { key: '188', desc: '要抱抱', num: 188 },
    { key: '520', desc: '我爱你', num: 520 },
    { key: '1314', desc: '一生一世', num: 1314 },
    { key: '3344', desc: '生生世世', num: 3344 },
  ],

  /** `messagingApp` is the word that the server chooses for WeChat: `SystemConfig.XW`. */
  CONTACT_TYPE: (messagingApp: string) => ['手机号', `${messagingApp}号`, 'QQ号'],

  REPORT_TYPE: REPORT_REASONS,

  /** Texts that users can read aloud for their voice introduction. */
  VOICE_TEXT: voiceText,
  /** Texts that users can read aloud for a voice greeting. */
  SAY_HELLO_VOICE_TEXT: sayHelloVoiceText,
}

/** The text after the number of an award. Items have "天" before their name, since they are given for some days. */
export const awardName = (type: number): string =>
  (type === AwardKind.ITEM ? '天' : '') + (System.AWARD_TYPE_TO_TEXT[type] ?? '')
