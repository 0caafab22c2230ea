import type { TaskItem } from '@contract/records/task'
import { type Account, mediaOf } from '../account'
import { defaultAvatar } from '../files'
import type { MemberHandlers } from './handlers'

const COINS = 1
const CHAT_CARDS = 5

interface Task {
  name: string
  desc: string
  route: string
  event: string
  coins: number
  goal?: number
  unit?: string
  done?: (me: Account) => boolean
}

const DAILY: Task[] = [
  {
    name: '发布动态',
    desc: '分享今天的心情',
    route: 'SOCIAL_RELEASE',
    event: 'release_news_dynamic',
    coins: 10,
  },
  {
    name: '视频通话',
    desc: '和喜欢的人视频5分钟',
    route: 'FRIEND',
    event: 'video_call',
    coins: 30,
    goal: 300,
    unit: '秒',
  },
  {
    name: '语音通话',
    desc: '和喜欢的人语音5分钟',
    route: 'FRIEND',
    event: 'voice_call',
    coins: 20,
    goal: 300,
    unit: '秒',
  },
]

const ONCE: Task[] = [
  {
    name: '上传头像',
    desc: '换上自己的照片，更容易被看见',
    route: 'EDITPROFILE',
    event: 'upload_avatar',
    coins: 20,
    done: (me) => me.avatar !== defaultAvatar(me.sex),
  },
  {
    name: '录制语音介绍',
    desc: '让TA先听见你的声音',
    route: 'VOICE_RECORD',
    event: 'upload_voice',
    coins: 20,
    done: (me) => mediaOf(me, 3).length > 0,
  },
  {
    name: '真人认证',
    desc: '认证后获得专属标识',
    route: 'AUTHENTICATION',
    event: 'real_certification',
    coins: 30,
    done: (me) => me.real_person_auth === 2,
  },
]

const items = (tasks: Task[], me: Account, firstId: number): TaskItem[] =>
  tasks.map(({ name, desc, route, event, coins, goal = 1, unit = '次', done }, index) => {
    const isDone = done?.(me) ?? false
    return {
      id: firstId + index,
      name,
      desc,
      pic: '',
      jump_route: route,
      event_code: event,
      status: isDone ? 2 : 1,
      award: { type: COINS, num: coins },
      finish: { current: isDone ? goal : 0, num: goal, unit },
      extra_task: null,
      sort: tasks.length - index,
      type: null,
    }
  })

export const tasks: MemberHandlers = {
  taskList: ({ me }) => ({
    daily: items(DAILY, me, 1),
    once: items(ONCE, me, 101),
    task_tips: '完成任务即可领取奖励，每日任务在零点更新',
  }),

  signTask: () => ({
    content: Array.from({ length: 28 }, (_, index) => {
      const isChest = index % 7 === 6
      return {
        id: index + 1,
        mark: index + 1,
        type: isChest ? CHAT_CARDS : COINS,
        num: isChest ? 3 : 5 + (index % 7) * 2,
        is_chest: isChest ? 1 : 0,
      }
    }),
    step: 0,
    finish: 0,
    new_round: 0,
    can_sign: 1,
  }),
}
