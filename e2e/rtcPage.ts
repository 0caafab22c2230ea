// Loaded into an empty page: the media of a call without its screens.
export { ImClient } from '@/platform/im/imClient'
export { RtcEngine } from '@/platform/rtc/rtcEngine'
