import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { consent, signUp } from '../e2e/people'
import { kB, MB, medianOf, ms, type Row, usedMemory } from './row'

const FIRST_CARD = '[data-page=TOURIST_PAGE] article'
const OWN_CARD = '[data-page=ROOT] article'
const CONSENT = '[role=dialog] button'
/** Milliseconds that the network adds between a request and its reply. */
const DELAY = 60

/** Milliseconds from the start of the navigation until the selector's element has been drawn. */
async function timeUntil(page: Page, address: string, selector: string): Promise<number> {
  // Leaves the previous page first, which may still be busy.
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

/** The size of all pictures on the first screen, in bytes. */
async function pictureBytes(app: TestApp, page: Page): Promise<number> {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Network.enable')
  await devtools.send('Network.setCacheDisabled', { cacheDisabled: true })
  const pictures = new Set<string>()
  let bytes = 0
  devtools.on(
    'Network.responseReceived',
    ({ type, requestId }) => type === 'Image' && pictures.add(requestId),
  )
  devtools.on(
    'Network.loadingFinished',
    ({ requestId, encodedDataLength }) => void (bytes += pictures.has(requestId) ? encodedDataLength : 0),
  )
  await timeUntil(page, app.origin, FIRST_CARD)
  await page.waitForLoadState('networkidle')
  await devtools.detach()
  return bytes
}

const delay = async (page: Page) => {
  const devtools = await page.context().newCDPSession(page)
  const conditions = { offline: false, latency: DELAY, downloadThroughput: -1, uploadThroughput: -1 }
  await devtools.send('Network.emulateNetworkConditions', conditions)
  return devtools
}

/** Opens the app in a browser that has stored nothing of it. Returns the milliseconds until the consent is drawn. */
async function firstVisit(app: TestApp): Promise<number> {
  const page = await app.window()
  await page.context().clearCookies()
  const devtools = await delay(page)
  await devtools.send('Network.clearBrowserCache')
  const time = await timeUntil(page, app.origin, CONSENT)
  await page.context().close()
  return time
}

export async function startRows(app: TestApp): Promise<Row[]> {
  const visitor = await app.window()
  await consent(visitor)
  const bytes = await bytesUntilHome(app, visitor)
  const pictures = await pictureBytes(app, visitor)
  const first = await medianOf(5, () => firstVisit(app))

  const slow = await visitor.context().newCDPSession(visitor)
  await slow.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const home = await medianOf(5, () => timeUntil(visitor, app.origin, FIRST_CARD))
  // Comes after the other measurements of this page: `route` slows all its requests.
  await visitor.route('**/empty', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<!doctype html><title>empty</title>' }),
  )
  const empty = await medianOf(5, () => timeUntil(visitor, `${app.origin}/empty`, 'body'))

  // Enough to scroll past 500 people: a man's lists show only women, who are about 60 % of all.
  await app.dev('people', { count: 900 })
  const page = await app.window()
  await signUp(app, page, { mobile: '13800000000', nickname: '测速' })
  await page.locator('[data-page=ROOT] article').first().waitFor()
  const start = () => timeUntil(page, app.origin, OWN_CARD)
  await start()
  const own = await medianOf(9, start)
  const line = await delay(page)
  const ownDelayed = await medianOf(9, start)
  await line.detach()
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
      aim: `${ms(empty * 4)} (4 × empty)`,
    },
    { what: 'empty page, processor slowed 4 times', value: ms(empty) },
    { what: 'pictures of the visitor home', value: kB(pictures) },
    { what: `first visit of all, ${DELAY} ms of network delay`, value: ms(first) },
    { what: 'start of somebody signed in', value: ms(own) },
    { what: `the same with ${DELAY} ms of network delay`, value: ms(ownDelayed) },
    { what: 'from the tap to the drawn tab', value: ms(tap) },
    { what: 'memory after scrolling 500 people', value: MB(memory) },
  ]
}

async function memoryAfterScrolling(page: Page, people: number): Promise<number> {
  const cards = page.locator('[data-page=ROOT] main > section:not([inert]) article')
  while ((await cards.count()) < people) await cards.last().scrollIntoViewIfNeeded()
  return usedMemory(page)
}
