import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { signUp } from '../e2e/people'
import { type Row } from './row'

const ROWS = 500
/** Pixels in each frame: a strong flick. */
const SPEED = 80
const LIST = '[data-page=ROOT] main > section:not([inert])'

interface Scrolled {
  late: number
  memory: number
}

/** Scrolls through the list that shows. Gives the share of late frames, and the memory that it has taken. */
async function scroll(page: Page): Promise<Scrolled> {
  const browser = await page.context().newCDPSession(page)
  const memory = async () => {
    await browser.send('HeapProfiler.collectGarbage')
    return (await browser.send('Runtime.getHeapUsage')).usedSize
  }
  const before = await memory()
  const late = await page.evaluate(
    async ([list, rows, speed]) => {
      const article = document.querySelector(`${list} article`)!
      let scroller = article.parentElement!
      while (
        scroller.scrollHeight <= scroller.clientHeight ||
        getComputedStyle(scroller).overflowY !== 'auto'
      )
        scroller = scroller.parentElement!
      const frames: number[] = []
      let last = await new Promise(requestAnimationFrame)
      const count = () => document.querySelectorAll(`${list} article`).length
      while (count() < rows || scroller.scrollTop + scroller.clientHeight < scroller.scrollHeight - 1000) {
        scroller.scrollTop += speed
        const now = await new Promise(requestAnimationFrame)
        frames.push(now - last)
        last = now
      }
      return frames.filter((frame) => frame > 17.5).length / frames.length
    },
    [LIST, ROWS, SPEED] as const,
  )
  return { late, memory: (await memory()) - before }
}

export async function feedRows(app: TestApp): Promise<Row[]> {
  await app.dev('people', { count: 900 })
  await app.dev('posts', { count: 900 })
  const page = await app.window()
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
  await page.locator(`${LIST} article`).first().waitFor()
  const home = await scroll(page)
  await page.getByText('广场', { exact: true }).click()
  await page.locator(`${LIST} article`).first().waitFor()
  const square = await scroll(page)
  const share = (value: number) => `${(value * 100).toFixed(1)} %`
  const megabytes = (value: number) => `${(value / 1e6).toFixed(1)} MB`
  return [
    {
      what: `late frames over ${ROWS} posts with pictures`,
      value: share(square.late),
      aim: `${share(home.late)} (home)`,
    },
    {
      what: `memory for ${ROWS} posts`,
      value: megabytes(square.memory),
      aim: `${megabytes(home.memory)} (home)`,
    },
  ]
}
