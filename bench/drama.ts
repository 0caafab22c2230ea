import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { openDramas } from '../e2e/dramas'
import { signUp } from '../e2e/people'
import { median, ms, type Row } from './row'

const ROUNDS = 5

/** Scrolls to the next (1) or previous (-1) drama, once it has loaded. Returns the milliseconds until it plays. */
const swipe = (page: Page, way: 1 | -1) =>
  page.locator('[data-page=DRAMA_PAGE]').evaluate(async (element, way) => {
    const shown = element.querySelector('section:not([inert])')!
    const neighbour = way === 1 ? shown.nextElementSibling! : shown.previousElementSibling!
    const video = neighbour.querySelector('video')!
    while (video.readyState < HTMLMediaElement.HAVE_ENOUGH_DATA) await new Promise(requestAnimationFrame)
    const playing = new Promise((resolve) => video.addEventListener('playing', resolve, { once: true }))
    const start = performance.now()
    const pages = shown.parentElement!.parentElement!
    pages.scrollTop += way * pages.clientHeight
    await playing
    return performance.now() - start
  }, way)

export async function dramaRows(app: TestApp): Promise<Row[]> {
  const page = await app.window()
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
  await openDramas(page)
  await page.locator('[data-page=DRAMA_PAGE] video').nth(1).waitFor({ state: 'attached' })
  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) times.push(await swipe(page, 1), await swipe(page, -1))
  return [{ what: 'from the swipe to the playing drama', value: ms(median(times)), aim: '150 ms' }]
}
