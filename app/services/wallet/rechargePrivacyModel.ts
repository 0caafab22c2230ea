import { observable } from 'mobx'

/** Whether the recharge agreement was accepted: asked once in each run of the app. */
export const RechargePrivacyModel = observable({ isAgreePrivacy: false })
