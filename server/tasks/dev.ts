import { HttpError } from '../http/body'
import type { Input, Panel } from '../dev/panel'
import { accountOf } from '../dev/messages'
import type { World } from '../world'
import { tasks } from './catalogue'
import { tasksOf } from './tasks'

function finish(world: World, { id, task }: Input) {
  const user = accountOf(world, id, 'id')
  const chosen = tasksOf(user).find((one) => one.id === Number(task))
  if (!chosen) throw new HttpError(400, 'task: not one of this user')
  world.tasks.finish(user, chosen)
  return {}
}

function nextDay(world: World) {
  world.tasks.days.moveOn()
  for (const { id, always_online } of world.accounts.values())
    if (!always_online) world.signal(id, 'gift_update_signal', { type: 3 }) // the tasks have changed
  return {}
}

export const taskPanel: Panel = {
  title: '任务与签到',
  forms: {
    task: {
      button: '完成任务',
      fields: {
        id: '用户 id',
        task: Object.fromEntries(tasks.map(({ id, name }) => [id, `${id} ${name}`])),
      },
      run: finish,
    },
    day: { button: '进入下一天', fields: {}, run: nextDay },
  },
}
