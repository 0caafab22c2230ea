import { HttpError } from '../http/body'
import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'

export const relationsPanel: Panel = {
  title: '关系与守护',
  forms: {
    follow: {
      button: '关注',
      fields: { from: '粉丝 id', to: '被关注者 id' },
      run(world, { from, to }) {
        const [fan, followed] = [accountOf(world, from, 'from'), accountOf(world, to, 'to')]
        world.follows.add(fan.id, followed.id)
        return world.countersOf(followed)
      },
    },
    guard: {
      button: '增加守护值',
      fields: { from: '守护者 id', to: '被守护者 id', coins: '金豆' },
      run(world, { from, to, coins }) {
        if (!Number.isInteger(coins)) throw new HttpError(400, 'coins: a whole number')
        const [guard, guarded] = [accountOf(world, from, 'from'), accountOf(world, to, 'to')]
        world.guards.add(guard.id, guarded.id, Number(coins))
        return { value: world.guards.valueOf(guard.id, guarded.id) }
      },
    },
  },
}
