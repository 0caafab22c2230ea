import { hidesGifts } from '../account'
import { Refusal } from '../api/refusal'
import type { MemberHandlers } from '../api/handlers'
import { pageOf, personAt } from '../api/lookup'
import { dateTimeText } from '../time'
import { BLIND_BOX, giftOf, gifts as catalogue, prizesOf } from './catalogue'

/** How many draws a page of the list has. The app expects the same number: a shorter page is the last one. */
const DRAWS = 10

export const gifts = {
  giftItem: () => ({ list: [...catalogue] }),

  giftGive: ({ world, me }, { id, to_user_id, num }) => ({
    message: world.gifts.give(me, personAt(world, me, to_user_id), id, num),
    account: me,
  }),

  giveBlindBox: ({ world, me }, { id, to_user_id }) => ({
    message: world.gifts.giveBox(me, personAt(world, me, to_user_id), id),
    account: me,
  }),

  knapsackUseGift: ({ world, me }, { id, to_user_id, num }) => ({
    message: world.gifts.giveOwned(me, personAt(world, me, to_user_id), id, num),
  }),

  knapsackOwnGift: ({ world, me }) => ({
    list: world.knapsack.lotsOf(me.id, world.now()).map(({ gift, num, until }) => ({
      gift_id: gift,
      num,
      expire_time: dateTimeText(until),
    })),
  }),

  boxInfo(_, { id }) {
    const box = giftOf(id)
    if (box?.gift_type !== BLIND_BOX) throw new Refusal(404, '盲盒已下架')
    return {
      ...box,
      title: box.name,
      child_data: prizesOf(id),
      start_time: '',
      end_time: '',
      sort: 0,
    }
  },

  /**
   * Draws whose prize was worth more than the box, the latest first. Draws for other users who hide their gifts are
   * left out.
   */
  blindBoxRank({ world, me }, { id, page }) {
    const isHidden = (to: number) => to !== me.id && hidesGifts(world.accounts.get(to)!)
    const lucky = world.gifts.draws.filter(
      ({ box, prize, to }) => box.id === id && prize.price > box.price && !isHidden(to),
    )
    return {
      list: pageOf(lucky.toReversed(), page, DRAWS).map(({ id, box, prize, to, time }) => ({
        id,
        create_time: dateTimeText(time),
        level: 2,
        box_id: box.id,
        coin: box.price,
        blind_box: { name: box.name },
        gift_id: prize.id,
        gift_coin: prize.price,
        gift: { name: prize.name },
        score: '0',
        to_user_id: to,
        to_user: { nickname: world.accounts.get(to)?.nickname ?? '' },
      })),
    }
  },
} satisfies MemberHandlers
