import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { signUp } from '../e2e/people'
import { MB, median, ms, type Row, usedMemory } from './row'

const VIDEOS = 50

/** Swipes to the next video (1) or the previous one (-1). Returns the milliseconds until it plays. */
const swipe = (page: Page, step: 1 | -1) =>
  page.evaluate(async (step) => {
    const shown = () => document.querySelector('[data-page=VIDEO_VIEWER] section:not([inert])')!
    const last = shown()
    const start = performance.now()
    last.parentElement!.parentElement!.scrollBy({ top: step * last.clientHeight })
    const moves = (video: HTMLVideoElement | null) => video && !video.paused && video.currentTime > 0
    while (shown() === last || !moves(shown().querySelector('video')))
      await new Promise(requestAnimationFrame)
    return performance.now() - start
  }, step)

const players = (page: Page) => page.locator('[data-page=VIDEO_VIEWER] video').count()

export async function wallRows(app: TestApp): Promise<Row[]> {
  const page = await app.window()
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
  await page.locator('[data-page=ROOT]').getByText('速配', { exact: true }).click()
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await page
    .getByRole('button', { name: /^看.*的视频$/ })
    .first()
    .click()
  await page.locator('[data-page=VIDEO_VIEWER] video').first().waitFor()
  const count = await page.locator('[data-page=VIDEO_VIEWER] section').count()
  const times: number[] = []
  const held: number[] = []
  const first = await usedMemory(page)
  for (let video = 0; video < VIDEOS; video++) {
    const isGoingDown = Math.floor(video / (count - 1)) % 2 === 0
    times.push(await swipe(page, isGoingDown ? 1 : -1))
    held.push(await players(page))
  }
  return [
    { what: 'from a swipe to the next moving video', value: ms(median(times)) },
    {
      what: `memory after 1 and after ${VIDEOS} videos`,
      value: `${MB(first)}, ${MB(await usedMemory(page))}`,
    },
    { what: 'videos held at once', value: String(Math.max(...held)), aim: '2' },
  ]
}
