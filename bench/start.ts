import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { consent, signUp } from '../e2e/people'
import { kB, MB, medianOf, ms, type Row, usedMemory } from './row'

const FIRST_CARD = '[data-page=TOURIST_PAGE] article'

/** Milliseconds from the start of the navigation until the selector's element has been drawn. */
async function timeUntil(page: Page, address: string, selector: string): Promise<number> {
  // The page before may still be busy.
  await page.goto('about:blank')
  await page.goto(address)
  return page.evaluate(
    (selector) =>
      new Promise<number>((resolve) => {
        const look = () =>
          document.querySelector(selector)
            ? requestAnimationFrame(() => resolve(performance.now()))
            : requestAnimationFrame(look)
        look()
      }),
    selector,
  )
}

async function bytesUntilHome(app: TestApp, page: Page): Promise<number> {
  let bytes = 0
  const bodies: Promise<void>[] = []
  page.on('response', (response) => {
    if (['script', 'stylesheet'].includes(response.request().resourceType()))
      bodies.push(response.body().then((body) => void (bytes += gzipSync(body).length)))
  })
  await timeUntil(page, app.origin, FIRST_CARD)
  page.removeAllListeners('response')
  await Promise.all(bodies)
  return bytes
}

export async function startRows(app: TestApp): Promise<Row[]> {
  const visitor = await app.window()
  await consent(visitor)
  const bytes = await bytesUntilHome(app, visitor)

  const slow = await visitor.context().newCDPSession(visitor)
  await slow.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const home = await medianOf(5, () => timeUntil(visitor, app.origin, FIRST_CARD))
  // Last: a page whose requests are answered here is slow.
  await visitor.route('**/empty', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<!doctype html><title>empty</title>' }),
  )
  const empty = await medianOf(5, () => timeUntil(visitor, `${app.origin}/empty`, 'body'))

  // A man's lists show women: about 60 of 100 people.
  await app.dev('people', { count: 900 })
  const page = await app.window()
  await signUp(app, page, { mobile: '13800000000', nickname: '测速' })
  await page.locator('[data-page=ROOT] article').first().waitFor()
  const tap = await medianOf(5, () =>
    page.evaluate(async () => {
      const tabs = [...document.querySelectorAll<HTMLElement>('[data-page=ROOT] nav button')]
      const start = performance.now()
      tabs.find((tab) => tab.ariaCurrent !== 'page')!.click()
      await new Promise(requestAnimationFrame)
      await new Promise((resolve) => setTimeout(resolve))
      return performance.now() - start
    }),
  )
  await page.getByText('首页', { exact: true }).click()
  const memory = await memoryAfterScrolling(page, 500)
  return [
    { what: 'script and style bytes until the visitor home shows (gzip)', value: kB(bytes), aim: '60 kB' },
    {
      what: 'visitor home, processor slowed 4 times',
      value: ms(home),
      aim: `${ms(empty * 1.6)} (1.6 × empty)`,
    },
    { what: 'empty page, processor slowed 4 times', value: ms(empty) },
    { what: 'from the tap to the drawn tab', value: ms(tap) },
    { what: 'memory after scrolling 500 people', value: MB(memory) },
  ]
}

async function memoryAfterScrolling(page: Page, people: number): Promise<number> {
  const cards = page.locator('[data-page=ROOT] article')
  while ((await cards.count()) < people) await cards.last().scrollIntoViewIfNeeded()
  return usedMemory(page)
}
