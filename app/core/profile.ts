import { bool, dict, int, intMap, opt, record, str, type Infer } from '@contract/codec'
import { UserAccountInfo, UserAccountOther, UserInfo } from '@contract/records/user'

/** Settings of a cache for replies. The app has no such cache. */
export const NetCacheConfig = record({ enable: opt(bool), maxAge: opt(int), maxCount: opt(int) })
export type NetCacheConfig = Infer<typeof NetCacheConfig>

/** States of device permissions. The app does not use them, but asks the device. */
export const KivPermission = record({
  microphone: opt(str),
  camera: opt(str),
  photos: opt(str),
  storage: opt(str),
  accessMediaLocation: opt(str),
  location: opt(str),
})
export type KivPermission = Infer<typeof KivPermission>

export const EffectsBeautySetting = record({
  smoothIntensity: opt(int),
  whitenIntensity: opt(int),
  rosyIntensity: opt(int),
  sharpenIntensity: opt(int),
})
export type EffectsBeautySetting = Infer<typeof EffectsBeautySetting>

/** When popups were last shown, in milliseconds. */
export const PopupManagerCache = record({
  versionLastPopupTime: int,
  signLastPopupTime: int, // always 0
  dynamicLastPopupTime: int, // always 0
})
export type PopupManagerCache = Infer<typeof PopupManagerCache>

/** The progress of one drama on this device. */
export const DramaRecord = record({ curEpisode: int })
export type DramaRecord = Infer<typeof DramaRecord>

/**
 * The session and the settings of this device, stored as JSON (see `global.ts`). The format is fixed: the app does not
 * use every field, but keeps them all.
 */
export const Profile = record({
  userInfo: opt(UserInfo),
  userAccount: opt(UserAccountInfo),
  userAccountOther: opt(UserAccountOther),
  id: opt(int),
  new_flg: opt(bool), // the first profile is still to be filled in
  token: opt(str),
  im_sig: opt(str), // proves the user to the message service
  lastLogin: opt(str),
  locale: opt(str),
  netCacheConfig: opt(NetCacheConfig),
  kivPermission: opt(KivPermission),
  effectsBeautySetting: opt(EffectsBeautySetting),
  popupManagerCache: opt(PopupManagerCache),
  hasAgreeFirsttimePrivacy: opt(bool),
  hasAgreeInvitePrivacy: opt(bool),
  hasShowFirstTimeTeenagerMode: opt(bool),
  topMsgTipPermit: opt(bool), // whether new messages show a banner
  msgVoicePermit: opt(bool), // whether sounds are played for new messages and calls
  reportRecord: opt(intMap(opt(intMap(int)))), // user id -> event (`ReportEnum`) -> day of its last report
  loginPageReport: opt(int), // day of the last usage report about the registration page
  hasRequestNotification: opt(bool),
  dramaRecord: opt(intMap(opt(DramaRecord))), // by drama id
  riskRemindRecord: opt(str), // date and time of the last risk reminder
  grabMatchPopupRecord: opt(str), // date and time of the last match invitation
  iosRechargeSave: opt(dict(str)),
  beautySetting: opt(dict(str)), // advanced beauty parameters and the filter, by name
  cs53Save: opt(intMap(str)),
  isBeautyOpen: opt(bool),
})
export type Profile = Infer<typeof Profile>
