import type { Panel } from '../dev/panel'

export const earningsPanel: Panel = {
  title: '金库',
  forms: {
    pool: {
      button: '结束本周并立即开启',
      fields: {},
      run(world) {
        world.pool.open()
        return {}
      },
    },
  },
}
