import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { callPage, Couple, idOf } from '../e2e/couple'
import { MB, median, ms, type Row, usedMemory } from './row'

const CALLS = 20
/** Milliseconds of a call before its frames are counted. */
const FRAMES_AFTER = 10_000
/** Milliseconds in which the frames are counted. */
const FRAMES_OVER = 5000

/** Taps "answer". Returns the milliseconds until the peer's picture, which is the large one, is drawn. */
const answer = (page: Page) =>
  page.evaluate(async () => {
    const all = <K extends 'button' | 'video'>(tag: K) => [
      ...document.querySelectorAll<HTMLElementTagNameMap[K]>(`[data-page=CALL_MAIN_PAGE] ${tag}`),
    ]
    const start = performance.now()
    all('button')
      .find((button) => button.textContent?.includes('接听'))!
      .click()
    const isDrawn = (video: HTMLVideoElement) =>
      video.clientWidth > innerWidth / 2 && video.videoWidth > 0 && video.currentTime > 0
    while (!all('video').some(isDrawn)) await new Promise(requestAnimationFrame)
    return performance.now() - start
  })

/** During a call: the frames per second of the peer's video, and the share of time in which scripts run. */
async function load(page: Page): Promise<{ rate: number; scripts: number }> {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  const measure = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    const frames = await callPage(page)
      .locator('video')
      .evaluateAll(
        (videos) =>
          (videos as HTMLVideoElement[])
            .find((video) => video.clientWidth > innerWidth / 2)!
            .getVideoPlaybackQuality().totalVideoFrames,
      )
    return { frames, scripts: metrics.find(({ name }) => name === 'ScriptDuration')!.value }
  }
  await page.waitForTimeout(FRAMES_AFTER)
  const before = await measure()
  await page.waitForTimeout(FRAMES_OVER)
  const after = await measure()
  const seconds = FRAMES_OVER / 1000
  return {
    rate: (after.frames - before.frames) / seconds,
    scripts: (after.scripts - before.scripts) / seconds,
  }
}

export async function callRows(app: TestApp): Promise<Row[]> {
  const couple = await Couple.meet(app)
  const { man, woman } = couple
  await app.dev('account', { id: await idOf(man), coin: 10_000 })
  const times: number[] = []
  const memory: number[] = []
  let connected = { rate: 0, scripts: 0 }
  for (let call = 0; call < CALLS; call++) {
    await couple.place('视频通话')
    times.push(await answer(woman))
    if (call === 0) connected = await load(woman)
    await couple.hangUp(man)
    await couple.over(man, woman)
    memory.push(await usedMemory(woman))
  }
  return [
    { what: `from "answer" to the peer's picture`, value: ms(median(times)), aim: '700 ms' },
    { what: "frames a second of the peer's picture", value: connected.rate.toFixed(1) },
    { what: 'processor time of scripts during a call', value: `${(connected.scripts * 100).toFixed(1)} %` },
    { what: `memory after 1 and after ${CALLS} calls`, value: `${MB(memory[0]!)}, ${MB(memory.at(-1)!)}` },
  ]
}
