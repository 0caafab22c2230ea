import type { MemberHandlers } from '../api/handlers'
import { place } from '../wallet/handlers'
import { membership, startTerm } from './membership'

export const vip = {
  getVpConfig: () => membership,

  buyVP: (context, { type }) =>
    place(context, type, {
      key: 'vp',
      name: `VIP会员${membership.expire_day}天`,
      price: membership.pri,
      deliver: startTerm,
    }),
} satisfies MemberHandlers
