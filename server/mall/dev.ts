import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'

export const mallPanel: Panel = {
  title: '商城',
  forms: {
    expire: {
      button: '让装扮到期',
      fields: { id: '用户 id' },
      run(world, { id }) {
        world.wardrobe.expire(accountOf(world, id, 'id').id)
        return {}
      },
    },
  },
}
