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

  /** Proves the user to the message service. */
  get im_sig() {
    return Global.profile.im_sig
  },
  set im_sig(signature: string | null) {
    Global.profile.im_sig = signature
  },

  /** A login has succeeded: whatever session there was ends, and from now on requests speak for this account. */
  adopt({ id, new_flg, token, im_sig }: LoginRsp): void {
    runInAction(() => {
      clearLoginInfo()
      Object.assign(Global.profile, { id, new_flg, token, im_sig })
    })
    setNetToken()
  },

  /** The first profile is stored. */
  clearNewFlag(): void {
    Global.profile.new_flg = false
  },
}
