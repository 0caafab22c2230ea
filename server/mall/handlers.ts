import { RefusalCode } from '@contract/codes'
import type { ItemOwnListChild } from '@contract/records/wallet'
import type { MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { dateTimeText } from '../time'
import { itemOf, items } from './items'
import type { Owned } from './wardrobe'

const NEVER = '9999-12-31 23:59:59'

const listed = ({ id, item, until }: Owned): ItemOwnListChild => ({
  id,
  item_id: item,
  expire_time: until === Infinity ? NEVER : dateTimeText(until),
})

export const shop = {
  knapsackList: () => items,

  knapsackOwnList: ({ world, me }) => ({ list: world.wardrobe.of(me.id, world.now()).map(listed) }),

  knapsackBuy({ world, me }, { id }) {
    const item = itemOf(id)
    if (!item) throw new Refusal(404, '该装扮已下架')
    if (world.wardrobe.hasForGood(me.id, id)) throw new Refusal(400, '已永久拥有该装扮')
    if (!world.ledger.change(me, { coin: -item.price }, `商城[${item.name}]`))
      throw new Refusal(RefusalCode.NOT_ENOUGH_COINS, '金豆不足')
    return { account: me, item: listed(world.wardrobe.add(me.id, id, item.expire_day, world.now())) }
  },

  knapsackUse({ world, me }, { id }) {
    if (!world.wardrobe.wear(me, id)) throw new Refusal(400, '已超过使用期限, 请重新购买')
  },
} satisfies MemberHandlers
