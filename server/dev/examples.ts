import { BannerPlace, FEMALE } from '@contract/codes'
import type { Draft, Infer } from '@contract/codec'
import { type SignalType, signals } from '@contract/signals'
import { type Account, cityOf } from '../account'
import { activities } from '../activity/activities'
import { greetingGift as gift } from '../gifts/catalogue'
import { pictureOf, videoOf, voiceAddress } from '../media/files'
import { CHALLENGE_TIME, throwDice, topic } from '../im/games'
import { stickerAddress } from '../chat/stickers'
import { MINUTE, SECOND, dateTimeText } from '../time'

type Signals = {
  [K in Exclude<SignalType, 'send_message'>]: (
    to: Account,
    other: Account,
    now: number,
    /** Id of the receiver's running call. */
    call: number,
  ) => Draft<Infer<(typeof signals)[K]>>
}

/** Id of the calls that ring as examples. They do not exist, so they cannot be answered. */
const NO_CALL = 999_999

const person = ({ id, nickname, avatar, sex, birthday, show_number }: Account) => ({
  id,
  nickname,
  avatar,
  sex,
  birthday,
  show_number,
})

const ring = (to: Account, other: Account, isGrab = 0) => ({
  id: NO_CALL,
  call_type: 1,
  coin: 30,
  free: false,
  in_grab_chat: isGrab,
  remind: '请文明通话，谨防诈骗',
  from_user_id: other.id,
  to_user_id: to.id,
  from_user: person(other),
  to_user: person(to),
})

const stopped = (id: number, other: Account) => ({ id, user_id: other.id, reject_user_id: other.id })
const ended = (id: number) => ({ id, hold_time: 65, score: 0, coin: 60, free: 0 })
const jump = { jump_router: 'FRIEND', jump_desc: '去看看', jump_type: 1 }
const award = [{ num: 20, name: '金豆' }]

/** An example of each signal, sent to `to` and about `other`. */
const payloads: Signals = {
  send_system_notify: (to, _, now) => ({
    user_id: to.id,
    message_type: 1,
    title: '系统通知',
    content: '今天的签到奖励还没有领取，记得来看看哦～',
    create_time: dateTimeText(now),
    extra_data: { jump_type: '1', jump_route: 'FRIEND', jump_desc: '点击前往' },
  }),
  send_dynamic_notify: (_, other, now) => ({
    user: person(other),
    id: Math.floor(now / SECOND),
    dynamic_id: 1,
    user_id: other.id,
    content: '拍得真好看！',
    create_time: dateTimeText(now),
  }),
  tv_notify_signal: (to, other, now) => ({
    avatar: other.avatar,
    nickname: other.nickname,
    to_avatar: to.avatar,
    to_nickname: to.nickname,
    extra: {},
    type: 1,
    show_time: 5,
    expire_time: Math.floor(now / SECOND) + 60,
    user_id: other.id,
    to_user_id: to.id,
  }),
  intimacy_upgrade_signal: (to, other) => ({
    user_id: to.id,
    to_user_id: other.id,
    intimacy: 20,
    level: 3,
    level_up: true,
    label: '渐入佳境',
  }),
  call_calling_signal: (to, other) => ring(to, other),
  invite_call_calling_signal: (to, other) => ring(to, other),
  call_reject_signal: (_to, other, _now, call) => stopped(call, other),
  call_cancel_signal: (_to, other, _now, call) => stopped(call, other),
  call_hangup_signal: (_to, _other, _now, call) => ended(call),
  call_answer_signal: (to, other, _now, call) => ({
    id: call,
    from_user_id: to.id,
    to_user_id: other.id,
    free: 0,
    coin: 30,
    sell_over_time: '',
    first_call: 0,
  }),
  call_coin_not_enough_remind_signal: () => ({ tips: '金豆即将用完' }),
  task_finish_signal: () => ({ type: 1, num: 20, task_id: 101, task_type: 2, task_name: '上传头像' }),
  system_award_signal: () => ({ title: '系统奖励', award }),
  video_popup_signal: (to, other) => ({
    ...person(other),
    real_person_auth: 2,
    real_name_auth: 2,
    free: to.free_call_video_num > 0 ? 1 : 0,
    coin: 30,
    city: cityOf(other),
    resource: '',
    cover_resource: other.avatar,
    size: 0.75,
  }),
  user_change_signal: () => ({ type: 6, data: { reset: 1 } }),
  message_send_fail_signal: () => ({ chat_id: 1, reason: '内容包含敏感信息，发送失败', code: 20007 }),
  grab_chat_match_signal: (_, other) => ({ to_user_id: other.id, type: 1, in_wait: 2, coin: 30 }),
  grab_chat_call_answer_signal: (to, other) => ring(to, other, 1),
  call_violation_remind_signal: () => ({ tips: '请保持画面中有清晰的人脸' }),
  call_system_hangup_signal: (_to, _other, _now, call) => ended(call),
  trigger_try_chat_signal: (to, other) => ({
    item: { ...person(other), online: 1 },
    activity_id: to.id,
    type: 1,
    to_user_id: other.id,
  }),
  call_time_reset: (_to, _other, now) => ({ answer_time: dateTimeText(now - 10 * SECOND), free_flg: 0 }),
  online_notice: (to, other) => ({
    nickname: { [other.id]: other.nickname },
    relation: { [to.id]: [other.id] },
  }),
  call_signal_try_close: (to) => ({
    male_user: '对方画面中没有检测到人脸，',
    male_user_b: '可以立即挂断',
    delay_close: 10,
    active_user_id: to.id,
    female_user: '没有检测到你的人脸，请正对镜头',
    ex: 'example',
  }),
  treasury_remind: () => ({ title: '金豆池', content: '新一期金豆池开启啦', ...jump }),
  common_remind: () => ({ title: '提醒', content: '有人在等你聊天哦', ...jump }),
  gift_update_signal: () => ({ type: 2 }),
  appo_rank_notice_push: (to, other) => ({ nickname: to.nickname, to_nickname: other.nickname }),
  active_notice_push_signal: () => ({ list: activities[BannerPlace.POPUP]!, extra: null }),
  daily_wiring: (_, other) => ({ list: { 0: { ...person(other), select: 0 } } }),
  information_remind: () => ({ data: { 1: 1, 2: 0, 3: 0, 4: 0 } }),
  user_online_notice: (_, other) => ({
    data: [other.id],
    online_content: '%s上线啦，快去打个招呼吧',
    offline_content: '%s刚刚来过，有空回来聊聊吧',
  }),
  system_black_status: () => ({ type: 1 }),
  male_reply_active_signal: (_, other, now) => ({
    female_user_id: other.id,
    expire_time: Math.floor((now + 10 * MINUTE) / SECOND),
    type: 1,
  }),
  video_flip_push_signal: (_, other, now) => ({
    coin: 30,
    list: [
      {
        ...person(other),
        real_person_h: 2,
        real_name_auth: 2,
        city: cityOf(other),
        create_time: dateTimeText(now),
        attr: '',
        attr_to: '',
        resource: '',
        cover_resource: other.avatar,
        size: 0.75,
        score: 0,
      },
    ],
  }),
  video_flip_match_signal: (_, other) => ({
    to_user_id: other.id,
    nickname: other.nickname,
    avatar: other.avatar,
    show_number: other.show_number,
  }),
  video_flip_answer_signal: (to, other) => ring(to, other, 1),
}

export const signalExamples = (to: Account, other: Account, now: number, call: number) =>
  Object.entries(payloads).map(([type, make]) => ({
    type,
    data: signals[type as SignalType].write(make(to, other, now, call) as never),
  }))

interface MessageExample {
  type: number
  name: string
  content: string
  attr: object
}

const line = (from: string, to: string, click: object = {}) => ({
  from: [{ content: from, ...click }],
  to: [{ content: to, ...click }],
})

/** An example of each kind of message from one user to another. */
export function messageExamples(from: Account, now: number): MessageExample[] {
  const picture = pictureOf(from.id, 1)
  const voice = { link: voiceAddress(from.sex === FEMALE ? 'f1' : 'm1'), duration: 5 }
  const challenge = { dice: throwDice(Math.random), ex: Math.floor(now / SECOND) + CHALLENGE_TIME }
  const link = { click_type: '1', click_name: 'AUTHENTICATION' }
  const kinds: [type: number, name: string, content: string, attr?: object][] = [
    [1, '文字', '你好呀，今天过得怎么样？'],
    [2, '提示', '提示', line('对方还没有认证，[提醒TA]', '完成[真人认证]，更容易收到回复', link)],
    [3, '语音', '[语音]', voice],
    [4, '视频通话', '[视频通话]', line('通话时长 01:05', '通话时长 01:05')],
    [5, '图片', '[图片]', { link: picture }],
    [6, '搭讪', '很高兴遇见你～'],
    [7, '系统搭讪', '缘分让我们遇见，不如聊聊？'],
    [8, '系统搭讪', '你好，可以认识一下吗？'],
    [11, '礼物', '[礼物] 小雏菊', { ...gift, price: 10 }],
    [14, '表情', '[表情]', { select: 101, link: stickerAddress(101) }],
    [16, '话题', '[话题]', topic(Math.random)],
    [17, '话题回复', '[话题] 出门走走', { title: '周末想怎么过？', option: '出门走走', select: 2 }],
    [19, '语音通话', '[语音通话]', line('对方已取消', '对方已取消')],
    [20, '语音搭讪', '[语音]', voice],
    [21, '图片搭讪', '[图片]', { link: picture }],
    [22, '盲盒', '[盲盒] 小雏菊', { ...gift, box_name: '幸运盲盒', price: 20 }],
    [
      23,
      '主页视频',
      '[视频]',
      {
        home_video: [{ resource: videoOf(1002), cover_resource: picture, size: '0.56' }],
        voice: [{ resource: voice.link, cover_resource: 5 }],
      },
    ],
    [
      24,
      '最新动态',
      '[动态]',
      {
        content: '傍晚的风很舒服。',
        create_time: dateTimeText(now),
        location: cityOf(from),
        dynamic_media: [{ resource: picture, video_resource: '', size: '1' }],
      },
    ],
    [25, '系统搭讪', '在忙吗？'],
    [26, '大冒险', '[大冒险]', challenge],
    [27, '真心话大冒险回复', '用三个词夸夸对方', { dice: 4, r_uid: 0 }],
    [28, '真心话', '[真心话]', challenge],
    [30, '搭讪礼物', '[搭讪礼物]', gift],
    [31, '上线通知', `${from.nickname}上线啦，快去打个招呼吧`],
  ]
  return kinds.map(([type, name, content, attr = {}]) => ({ type, name, content, attr }))
}
