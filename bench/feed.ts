import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { signUp } from '../e2e/people'
import { MB, median, type Row, usedMemory } from './row'

const ROWS = 500
/** Pixels that the list moves in each frame, as after a strong flick. */
const SPEED = 80
const FRAMES = 40
/** Rounds in which each list is flicked once. The lists take turns, so that a busy moment affects both. */
const TURNS = 2
/** Milliseconds between two frames of the screen. */
const FRAME = 1000 / 60
const LIST = '[data-page=ROOT] main > section:not([inert])'

/** One of the lists of the main page, with what has been measured while it was scrolled. */
class ScrolledList {
  /** Milliseconds of work for each frame. */
  readonly frames: number[] = []
  /** Bytes for `ROWS` rows. */
  memory = 0

  constructor(
    private readonly page: Page,
    private readonly tab: string,
    private readonly worked: () => Promise<number>,
  ) {}

  async #open() {
    await this.page.getByText(this.tab, { exact: true }).click()
    await this.page.locator(`${LIST} article`).first().waitFor()
    return this.page.evaluateHandle((list) => {
      let scroller = document.querySelector(`${list} article`)!.parentElement!
      while (getComputedStyle(scroller).overflowY !== 'auto') scroller = scroller.parentElement!
      return scroller
    }, LIST)
  }

  async flick(): Promise<void> {
    const list = await this.#open()
    let before = await this.worked()
    for (let frame = 0; frame < FRAMES; frame++) {
      await list.evaluate((scroller, speed) => {
        scroller.scrollTop += speed
        return new Promise(requestAnimationFrame)
      }, SPEED)
      const now = await this.worked()
      this.frames.push(now - before)
      before = now
    }
  }

  async fill(): Promise<void> {
    const list = await this.#open()
    const before = await usedMemory(this.page)
    await list.evaluate(async (scroller, rows) => {
      while (scroller.querySelectorAll('article').length < rows) {
        scroller.scrollTop = scroller.scrollHeight
        await new Promise(requestAnimationFrame)
      }
    }, ROWS)
    this.memory = (await usedMemory(this.page)) - before
  }

  get late(): string {
    const late = this.frames.filter((work) => work > FRAME)
    return `${((late.length / this.frames.length) * 100).toFixed(1)} %`
  }

  get work(): string {
    return `${median(this.frames).toFixed(1)} ms`
  }
}

/** Returns a clock that counts the milliseconds in which the page really runs, so that other programs do not matter. */
async function clockOf(page: Page): Promise<() => Promise<number>> {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })
  return async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
  }
}

export async function feedRows(app: TestApp): Promise<Row[]> {
  await app.dev('people', { count: 1300 })
  await app.dev('posts', { count: 900 })
  const page = await app.window()
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
  const clock = await clockOf(page)
  const [home, square] = ['首页', '广场'].map((tab) => new ScrolledList(page, tab, clock))
  const inTurns = async () => {
    for (let turn = 0; turn < TURNS; turn++) for (const list of [home!, square!]) await list.flick()
  }
  await inTurns()
  for (const list of [home!, square!]) await list.fill()
  await inTurns()
  return [
    { what: 'late frames while posts are scrolled', value: square!.late, aim: `${home!.late} (home)` },
    { what: 'work for each of these frames', value: square!.work, aim: `${home!.work} (home)` },
    {
      what: `memory for ${ROWS} posts`,
      value: MB(square!.memory),
      aim: `${MB(home!.memory)} (home)`,
    },
  ]
}
