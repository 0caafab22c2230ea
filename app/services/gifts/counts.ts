import type { GiftItem } from '@contract/records/gifts'
import { System } from '@/core/tables'

/** How many pieces of a gift the user can choose to give together. */
export const countsFor = (gift: GiftItem | null) =>
  System.GIFT_NUM_DESC.filter(({ num }) => gift !== null && num <= gift.limit_send_num)
