import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'
import { AGENT_PHONE } from './seed'

/** `type` of a `gift_update_signal`: the configuration has changed. */
const CONFIGURATION = 2

export const agencyPanel: Panel = {
  title: `超级邀请人（示例账号的手机号 ${AGENT_PHONE}）`,
  forms: {
    agent: {
      button: '设为超级邀请人',
      fields: { user: '用户 id' },
      run(world, { user }) {
        const account = accountOf(world, user, 'user')
        world.agencies.appoint(account)
        world.signal(account.id, 'gift_update_signal', { type: CONFIGURATION })
        return {}
      },
    },
  },
}
