import type { LoginRsp } from '@contract/records/login'
import { runInAction } from 'mobx'
import { clearLoginInfo } from '@/core/account'
import { Global } from '@/core/global'
import { setNetToken } from '@/core/net/headers'

/** The login fields of the stored profile. */
export const LoginModel = {
  get id() {
    return Global.profile.id
  },

  /** The signature with which the user signs in to the message service. */
  get im_sig() {
    return Global.profile.im_sig
  },
  set im_sig(signature: string | null) {
    Global.profile.im_sig = signature
  },

  /** Ends the former session, and starts that of a successful login: from now on requests are sent for this account. */
  adopt({ id, new_flg, token, im_sig }: LoginRsp): void {
    runInAction(() => {
      clearLoginInfo()
      Object.assign(Global.profile, { id, new_flg, token, im_sig })
    })
    setNetToken()
  },

  /** Notes that the user is no longer new, after the first profile has been saved. */
  clearNewFlag(): void {
    Global.profile.new_flg = false
  },
}
