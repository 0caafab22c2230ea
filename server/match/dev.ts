import { Changed } from '@contract/codes'
import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'
import { suggestPeople } from '../people/matchmaker'

export const matchPanel: Panel = {
  title: '匹配',
  forms: {
    match_offer: {
      button: '推送',
      fields: { to: '用户 id', kind: { flip: '视频速配', people: '今日缘分', video: '视频邀约' } },
      run(world, { to, kind }) {
        const user = accountOf(world, to, 'to')
        if (kind === 'flip') world.flips.offer(user)
        else if (kind === 'video') world.wall.offer(user)
        else suggestPeople(world, user)
        return {}
      },
    },
    wall_coupons: {
      button: '设置免费速配视频',
      fields: { id: '用户 id', num: '次数' },
      run(world, { id, num }) {
        const user = accountOf(world, id, 'id')
        user.free_appo_call_num = Math.max(0, Math.floor(Number(num)) || 0)
        world.signal(user.id, 'user_change_signal', { type: Changed.COUNTERS })
        return {}
      },
    },
    match_stop: {
      button: '停止匹配',
      fields: { id: '用户 id' },
      run(world, { id }) {
        world.stopMatching(accountOf(world, id, 'id'))
        return {}
      },
    },
  },
}
