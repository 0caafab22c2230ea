import type { Page } from 'playwright-core'

/** Allows or forbids the app to use camera and microphone. */
export async function allowDevices(window: Page, isAllowed: boolean): Promise<void> {
  const context = window.context()
  await context.clearPermissions()
  await context.grantPermissions(['notifications', ...(isAllowed ? ['camera', 'microphone'] : [])])
  // In tests, the browser opens camera and microphone even without permission, so the refusal is imitated.
  await window.evaluate((isAllowed) => {
    const { mediaDevices } = navigator
    if (isAllowed) Reflect.deleteProperty(mediaDevices, 'getUserMedia')
    else mediaDevices.getUserMedia = () => Promise.reject(new DOMException('refused', 'NotAllowedError'))
  }, isAllowed)
}
