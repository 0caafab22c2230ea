import type { MemberHandlers } from '../api/handlers'
import { DAILY, ONCE } from './catalogue'
import { growthOf } from './growth'

export const tasks = {
  taskList: ({ world, me }) => ({
    daily: world.tasks.listOf(me, DAILY),
    once: world.tasks.listOf(me, ONCE),
    task_tips: '每日任务在[零点]刷新，奖励请在当天领取哦',
  }),

  taskGet({ world, me }, { id }) {
    const { type, num } = world.tasks.claim(me, id)
    return { type, num, task_id: id, account: me }
  },

  signTask: ({ world, me }) => world.tasks.signIns.recordOf(me),

  sign({ world, me }) {
    const { type, num } = world.tasks.signIns.sign(me)
    return { type, num, account: me }
  },

  femaleGrowUp: ({ world, me }) => growthOf(world, me),
} satisfies MemberHandlers
