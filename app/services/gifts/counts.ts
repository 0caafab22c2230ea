import type { GiftItem } from '@contract/records/gifts'
import { System } from '@/core/tables'

/** The numbers that can be chosen for a gift. */
export const countsFor = (gift: GiftItem | null) =>
  System.GIFT_NUM_DESC.filter(({ num }) => gift !== null && num <= gift.limit_send_num)
