import { SmsPurpose } from '@contract/codes'
import type { MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { redeemCode } from '../login/handlers'
import { isMobile } from '../text'

export const phone = {
  checkBindPhoneCode(context, { code }) {
    const { world, me } = context
    redeemCode(context, me.phone, SmsPurpose.OLD_PHONE, code)
    return { token: world.phoneTokens.issue(`${me.id} ${me.phone}`, world.now()) }
  },

  /** Binds a phone number. To replace an old one, the user needs the `token` that `checkBindPhoneCode` has given. */
  changeBindPhone(context, { token, code, mobile }) {
    const { world, me } = context
    const now = world.now()
    if (!isMobile(mobile)) throw new Refusal(400, '请输入正确的手机号')
    if (me.phone && world.phoneTokens.valueOf(token ?? '', now) !== `${me.id} ${me.phone}`)
      throw new Refusal(403, '原手机号验证已失效，请重新验证')
    redeemCode(context, mobile, SmsPurpose.NEW_PHONE, code)
    // Checked only after the code: nobody but the owner of a number may learn that it has an account.
    if (world.findAccount((account) => account !== me && account.phone === mobile))
      throw new Refusal(400, '该手机号已绑定其他账号')
    world.phoneTokens.redeem(token ?? '', now)
    me.phone = mobile
  },
} satisfies MemberHandlers
