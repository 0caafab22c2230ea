import { FEMALE, VIDEO } from '@contract/codes'
import { cityOf } from '../../account'
import type { MemberHandlers } from '../../api/handlers'
import { Refusal } from '../../api/refusal'
import { hasCoupon } from '../../call/meter'
import { coverVideoOf, wallPriceOf } from './wall'

export const wall = {
  appoList({ world, me }) {
    const list = world.wall.batchFor(me).map((woman) => {
      const { id, resource, cover_resource, size } = coverVideoOf(woman)!
      return {
        ...woman,
        city: cityOf(woman),
        online: world.wall.isWaiting(woman) ? 1 : 0,
        cover_id: id,
        resource,
        cover_resource: String(cover_resource),
        size: Number(size),
        user_vidp: wallPriceOf(woman),
        chat_up: world.greetings.has(me.id, woman.id) ? 1 : 0,
        is_follow: world.follows.has(me.id, woman.id) ? 1 : 0,
        free: hasCoupon(me, VIDEO, 'wall') ? 1 : 0,
        select: woman.select ?? 0,
      }
    })
    return { list }
  },

  startWaitHeart({ world, me }) {
    if (me.sex !== FEMALE) throw new Refusal(403, '暂时无法等待')
    world.wall.wait(me)
  },

  closeWaitHeart: ({ world, me }) => world.wall.leave(me),
  closeVideoPopup: ({ world, me }) => world.wall.closeOffer(me),
} satisfies MemberHandlers
