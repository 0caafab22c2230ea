import { MessageKind } from '@contract/codes'
import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { Couple, idOf } from '../e2e/couple'
import { median, ms, type Row } from './row'

const RUNS = 20
const EFFECT = '[role=img] > canvas'

/** Resolves with the time at which an effect has drawn its first picture, on a clock that all windows share. */
const firstPicture = (page: Page) =>
  page.evaluate(
    (effect) =>
      new Promise<number>((resolve) => {
        const { prototype } = CanvasRenderingContext2D
        const { drawImage } = prototype
        prototype.drawImage = function (this: CanvasRenderingContext2D, ...picture: unknown[]) {
          Reflect.apply(drawImage, this, picture)
          if (!this.canvas.matches(effect)) return
          prototype.drawImage = drawImage
          resolve(performance.timeOrigin + performance.now())
        } as typeof drawImage
      }),
    EFFECT,
  )

/** The share of late frames until the effect is over. */
const lateFrames = (page: Page) =>
  page.evaluate(async (effect) => {
    const frames: number[] = []
    let last = await new Promise(requestAnimationFrame)
    while (document.querySelector(effect)) {
      const now = await new Promise(requestAnimationFrame)
      frames.push(now - last)
      last = now
    }
    return frames.filter((frame) => frame > 17.5).length / frames.length
  }, EFFECT)

export async function giftRows(app: TestApp): Promise<Row[]> {
  const { man, woman } = await Couple.meet(app)
  const [manId, womanId] = [await idOf(man), await idOf(woman)]
  const { accounts, sending } = app.server.world
  const write = (content: string) =>
    sending.deliver(
      sending.make(accounts.get(manId)!, accounts.get(womanId)!, { kind: MessageKind.TEXT, content }),
    )
  await app.dev('account', { id: manId, coin: 10_000 })
  for (const [page, peer] of [
    [man, womanId],
    [woman, manId],
  ] as const) {
    await app.dev('message', { from: peer, to: await idOf(page), type: MessageKind.TEXT, content: '在吗' })
    await page.getByRole('alert').getByText('回复').click()
  }
  await man.getByRole('button', { name: '礼物' }).click()
  await man.getByRole('button', { name: /^玫瑰/ }).click()

  const give = () =>
    man.evaluate(() => {
      const buttons = [...document.querySelectorAll('button')]
      const time = performance.timeOrigin + performance.now()
      buttons.find((button) => button.textContent === '赠送')!.click()
      return time
    })
  const over = () => woman.locator(EFFECT).waitFor({ state: 'detached' })
  const times: number[] = []
  // The first gift does not count: it also loads the code of the player.
  for (let run = 0; run <= RUNS; run++) {
    const drawn = firstPicture(woman)
    const tapped = await give()
    if (run > 0) times.push((await drawn) - tapped)
    else await drawn
    await over()
  }

  const drawn = firstPicture(woman)
  await give()
  await drawn
  const writing = setInterval(() => write('真好看'), 200)
  const late = await lateFrames(woman)
  clearInterval(writing)
  return [
    { what: 'from the tap on a gift to its effect at the peer', value: ms(median(times)), aim: '150 ms' },
    { what: 'late frames of an effect over a busy chat', value: `${(late * 100).toFixed(1)} %` },
  ]
}
