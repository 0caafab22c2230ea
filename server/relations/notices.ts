import { COMMON, notify } from '../messages/notices'
import type { World } from '../world'

/** Sends both users a notice about a new guard, which leads to a list of guards. */
export function tellOfGuard(world: World, guardId: number, guardedId: number): void {
  const guard = world.accounts.get(guardId)!
  const guarded = world.accounts.get(guardedId)!
  notify(world, guarded, {
    message_type: COMMON,
    title: '新的守护',
    content: `[${guard.nickname}]成为了你的守护，快去看看有哪些人在守护你吧～`,
    extra_data: { jump_type: '1', jump_route: 'GUARD_LIST', jump_desc: '守护我的' },
  })
  notify(world, guard, {
    message_type: COMMON,
    title: '成为守护',
    content: `你已成为[${guarded.nickname}]的守护，守护值第一名就是TA的守护天使哦～`,
    extra_data: {
      jump_type: '1',
      jump_route: 'GUARD_RANK',
      jump_params: guardedId,
      jump_desc: '查看守护榜',
    },
  })
}
