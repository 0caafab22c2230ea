import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'
import { suggestPeople } from '../people/matchmaker'

export const matchPanel: Panel = {
  title: '匹配',
  forms: {
    match_offer: {
      button: '推送',
      fields: { to: '用户 id', kind: { flip: '视频速配', people: '今日缘分' } },
      run(world, { to, kind }) {
        const user = accountOf(world, to, 'to')
        if (kind === 'flip') world.flips.offer(user)
        else suggestPeople(world, user)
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
