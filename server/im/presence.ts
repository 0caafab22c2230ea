import type { Account } from '../account'
import type { World } from '../world'

/**
 * Tells users who have asked for it that `me` has come online: by a signal, and by a message that the app of `me`
 * sends. Users from whom `me` hides are not told.
 */
export function tellArrival(world: World, me: Account): void {
  const watchers = [...world.watches.to(me.id)]
    .map((id) => world.accounts.get(id)!)
    .filter((watcher) => !world.hidings.has(me.id, watcher.id) && !world.areApart(me, watcher))
  if (watchers.length === 0 || !world.arrivals.allows(me.id, world.now())) return
  for (const watcher of watchers.filter((watcher) => world.isOnline(watcher)))
    world.signal(watcher.id, 'online_notice', {
      nickname: { [me.id]: me.nickname },
      relation: { [watcher.id]: [me.id] },
    })
  world.signal(me.id, 'user_online_notice', {
    data: watchers.map(({ id }) => id),
    online_content: '%s上线啦，快去打个招呼吧',
    offline_content: '%s刚刚来过，有空回来聊聊吧',
  })
}
