// Loaded into an empty page by `rtc.test.ts`, which tests the sound and picture of calls without their screens.
export { ImClient } from '@/platform/im/imClient'
export { RtcEngine } from '@/platform/rtc/rtcEngine'
