import type { Page } from 'playwright-core'

/** Moves a finger quickly over the screen and lifts it, so that the list goes on scrolling. */
export async function flick(page: Page, way: 'up' | 'down'): Promise<void> {
  const browser = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 180, y }] })
  const [start, step] = way === 'down' ? [280, 40] : [520, -40]
  const events = [touch('touchStart', start)]
  for (let count = 1; count <= 6; count++) {
    events.push(touch('touchMove', start + count * step))
    await page.waitForTimeout(8)
  }
  // Waiting for each event before the next would make it a slow swipe.
  await Promise.all([...events, touch('touchEnd')])
  await browser.detach()
}
