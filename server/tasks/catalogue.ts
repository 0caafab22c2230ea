import { AwardKind, FEMALE, MALE, type Sex } from '@contract/codes'
import { MINUTE, SECOND } from '../time'
import type { Grant } from '../wallet/awards'
import type { TaskEvent } from './diary'

/** `type` of a task: how often it can be done. */
export const DAILY = 1
export const ONCE = 2

export interface Task {
  id: number
  type: typeof DAILY | typeof ONCE
  name: string
  desc: string
  event: TaskEvent
  /** How often the event has to happen; for calls, how many seconds they have to last in total. */
  goal: number
  /** The goal in `unit`, if `goal` has another unit: calls are counted in seconds, but shown in minutes. */
  shown?: number
  unit: string
  /** The page of the app where the task is done. */
  route: string
  award: Grant
  /** The sex for which the task is; left out if it is for everybody. */
  sex?: Sex
}

const minutes = (count: number) => ({ goal: (count * MINUTE) / SECOND, shown: count, unit: '分钟' })

/** All tasks, the most important first. Add a task only if there is a page where it can be done. */
export const tasks: Task[] = [
  {
    id: 1,
    type: DAILY,
    name: '每日签到',
    desc: '每天签到一次，连续签到奖励更丰厚',
    event: 'sign',
    goal: 1,
    unit: '次',
    route: 'FU_LI',
    award: { type: AwardKind.COINS, num: 5 },
  },
  {
    id: 2,
    type: DAILY,
    name: '搭讪3位新朋友',
    desc: '在首页点击[搭讪]，向3位还没聊过的人打招呼',
    event: 'accost',
    goal: 3,
    unit: '位',
    route: 'FRIEND',
    award: { type: AwardKind.GREETING_CARD, num: 2 },
    sex: MALE,
  },
  {
    id: 3,
    type: DAILY,
    name: '和5位朋友聊天',
    desc: '今天给5位不同的朋友发消息',
    event: 'chat',
    goal: 5,
    unit: '位',
    route: 'CHAT',
    award: { type: AwardKind.CHAT_CARD, num: 5 },
    sex: MALE,
  },
  {
    id: 4,
    type: DAILY,
    name: '和5位朋友聊天',
    desc: '今天给5位不同的朋友发消息',
    event: 'chat',
    goal: 5,
    unit: '位',
    route: 'CHAT',
    award: { type: AwardKind.POINTS, num: 5 },
    sex: FEMALE,
  },
  {
    id: 5,
    type: DAILY,
    name: '视频通话',
    desc: '今天的视频通话累计满5分钟',
    event: 'video_call',
    ...minutes(5),
    route: 'FRIEND',
    award: { type: AwardKind.COINS, num: 20 },
  },
  {
    id: 6,
    type: DAILY,
    name: '语音通话',
    desc: '今天的语音通话累计满5分钟',
    event: 'voice_call',
    ...minutes(5),
    route: 'FRIEND',
    award: { type: AwardKind.COINS, num: 10 },
  },
  {
    id: 7,
    type: DAILY,
    name: '充值金豆',
    desc: '今天充值任意金额，额外获得聊天卡',
    event: 'recharge',
    goal: 1,
    unit: '次',
    route: 'WALLET',
    award: { type: AwardKind.CHAT_CARD, num: 10 },
    sex: MALE,
  },
  {
    id: 101,
    type: ONCE,
    name: '上传头像',
    desc: '换上自己的头像，审核通过后即可领取',
    event: 'upload_avatar',
    goal: 1,
    unit: '次',
    route: 'EDITPROFILE',
    award: { type: AwardKind.COINS, num: 20 },
  },
  {
    id: 109,
    type: ONCE,
    name: '发布第一条动态',
    desc: '在广场分享你的照片或视频，审核通过后即可领取',
    event: 'release_news_dynamic',
    goal: 1,
    unit: '条',
    route: 'SOCIAL_RELEASE',
    award: { type: AwardKind.COINS, num: 20 },
  },
  {
    id: 102,
    type: ONCE,
    name: '上传3张相册照片',
    desc: '照片越多，越容易被注意到。审核通过后计入进度',
    event: 'upload_picture',
    goal: 3,
    unit: '张',
    route: 'MY_ALBUM',
    award: { type: AwardKind.COINS, num: 20 },
  },
  {
    id: 103,
    type: ONCE,
    name: '录制语音介绍',
    desc: '让大家听见你的声音，审核通过后即可领取',
    event: 'upload_voice',
    goal: 1,
    unit: '次',
    route: 'VOICE_RECORD',
    award: { type: AwardKind.COINS, num: 15 },
  },
  {
    id: 104,
    type: ONCE,
    name: '第一次搭讪',
    desc: '遇到感兴趣的人，点击[搭讪]打个招呼吧',
    event: 'accost',
    goal: 1,
    unit: '次',
    route: 'FRIEND',
    award: { type: AwardKind.COINS, num: 10 },
  },
  {
    id: 105,
    type: ONCE,
    name: '第一次视频通话',
    desc: '和聊得来的人视频1分钟',
    event: 'private_video_time',
    ...minutes(1),
    route: 'FRIEND',
    award: { type: AwardKind.VIDEO_COUPON, num: 1 },
    sex: MALE,
  },
  {
    id: 106,
    type: ONCE,
    name: '关注3位喜欢的人',
    desc: '在TA的主页或聊天设置中点击关注',
    event: 'follow',
    goal: 3,
    unit: '位',
    route: 'FRIEND',
    award: { type: AwardKind.COINS, num: 15 },
  },
  {
    id: 107,
    type: ONCE,
    name: '送出第一份礼物',
    desc: '在聊天中点击礼物，送给喜欢的人',
    event: 'gift',
    goal: 1,
    unit: '次',
    route: 'CHAT',
    award: { type: AwardKind.COINS, num: 10 },
    sex: MALE,
  },
  {
    id: 108,
    type: ONCE,
    name: '累计签到7天',
    desc: '签到满7天，不需要连续',
    event: 'sign',
    goal: 7,
    unit: '天',
    route: 'FU_LI',
    award: { type: AwardKind.COINS, num: 50 },
  },
  {
    id: 111,
    type: ONCE,
    name: '真人认证',
    desc: '拍一张自拍，证明头像就是本人',
    event: 'real_certification',
    goal: 1,
    unit: '次',
    route: 'AUTHENTICATION',
    award: { type: AwardKind.COINS, num: 30 },
  },
  {
    id: 112,
    type: ONCE,
    name: '实名认证',
    desc: '完成实名认证，解锁更多权限',
    event: 'real_name',
    goal: 1,
    unit: '次',
    route: 'AUTHENTICATION',
    award: { type: AwardKind.COINS, num: 30 },
  },
  {
    id: 113,
    type: ONCE,
    name: '上传速配视频',
    desc: '在速配墙上被更多人看见。审核通过后即可领取',
    event: 'upload_appo_video',
    goal: 1,
    unit: '次',
    route: 'AUTHENTICATION',
    award: { type: AwardKind.COINS, num: 50 },
    sex: FEMALE,
  },
  {
    id: 114,
    type: ONCE,
    name: '上传主页视频',
    desc: '让来访的人先看到会动的你。审核通过后即可领取',
    event: 'upload_home_video',
    goal: 1,
    unit: '次',
    route: 'AUTHENTICATION',
    award: { type: AwardKind.COINS, num: 40 },
  },
]
