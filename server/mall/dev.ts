import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'

export const mallPanel: Panel = {
  title: '商城',
  forms: {
    expire: {
      button: '让装扮到期',
      fields: { id: '用户 id' },
      run(world, { id }) {
        const user = accountOf(world, id, 'id')
        world.wardrobe.expire(user.id)
        world.tellBalance(user.id)
        return {}
      },
    },
  },
}
