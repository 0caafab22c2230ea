import { observable } from 'mobx'

/** Whether the user has accepted the recharge agreement. This is not stored: after a restart, the app asks again. */
export const RechargePrivacyModel = observable({ isAgreePrivacy: false })
