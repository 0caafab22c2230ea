import type { Panel } from '../dev/panel'
import { accountOf } from '../dev/messages'
import { askForPromise } from './rules'

export const verifyPanel: Panel = {
  title: '认证',
  forms: {
    rule_video: {
      button: '要求录制平台规则视频',
      fields: { id: '用户 id' },
      run(world, { id }) {
        askForPromise(world, accountOf(world, id, 'id'))
        return {}
      },
    },
  },
}
