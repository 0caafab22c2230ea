import type { Page } from 'playwright-core'

/** The user no longer lets the app use camera and microphone, or lets it again. */
export async function allowDevices(window: Page, isAllowed: boolean): Promise<void> {
  const context = window.context()
  await context.clearPermissions()
  await context.grantPermissions(['notifications', ...(isAllowed ? ['camera', 'microphone'] : [])])
  // The browser of the tests would open them all the same.
  await window.evaluate((isAllowed) => {
    const { mediaDevices } = navigator
    if (isAllowed) Reflect.deleteProperty(mediaDevices, 'getUserMedia')
    else mediaDevices.getUserMedia = () => Promise.reject(new DOMException('refused', 'NotAllowedError'))
  }, isAllowed)
}
