import { MessageKind } from '@contract/codes'
import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { Couple, idOf } from '../e2e/couple'
import { MB, median, ms, type Row, usedMemory } from './row'

const CHAT = '[data-page=CHAT_DIALOG]'

/** Resolves with the time at which a line with this text has been drawn, on a clock that all windows share. */
const drawnAt = (page: Page, text: string) =>
  page.evaluate(
    (text) =>
      new Promise<number>((resolve) => {
        const look = () => {
          const rows = [...document.querySelectorAll('[data-page=CHAT_DIALOG] [data-id]')]
          if (rows.some((row) => row.textContent?.includes(text)))
            setTimeout(() => resolve(performance.timeOrigin + performance.now()))
          else requestAnimationFrame(look)
        }
        requestAnimationFrame(look)
      }),
    text,
  )

async function sendTime(from: Page, to: Page, text: string): Promise<number> {
  await from.waitForTimeout(1000) // the app accepts only one text a second
  await from.locator(`${CHAT} textarea`).fill(text)
  const drawn = drawnAt(to, text)
  const tapped = await from.evaluate(() => {
    const buttons = [...document.querySelectorAll<HTMLElement>('[data-page=CHAT_DIALOG] button')]
    const time = performance.timeOrigin + performance.now()
    buttons.find((button) => button.textContent === '发送')!.click()
    return time
  })
  return (await drawn) - tapped
}

/** Scrolls up for 240 frames, as fast as after a hard flick. Returns the share of late frames. */
const lateFrames = (page: Page) =>
  page.evaluate(async () => {
    const rows = document.querySelector('[data-page=CHAT_DIALOG] [data-id]')!
    let scroller = rows.parentElement!
    while (scroller.scrollHeight <= scroller.clientHeight) scroller = scroller.parentElement!
    const frames: number[] = []
    let last = await new Promise(requestAnimationFrame)
    while (frames.length < 240) {
      scroller.scrollTop -= 400
      const now = await new Promise(requestAnimationFrame)
      frames.push(now - last)
      last = now
    }
    return frames.filter((frame) => frame > 17.5).length / frames.length
  })

export async function chatRows(app: TestApp): Promise<Row[]> {
  const { man, woman } = await Couple.meet(app)
  const [manId, womanId] = [await idOf(man), await idOf(woman)]
  await app.dev('account', { id: manId, coin: 10_000 })
  const { accounts, sending } = app.server.world
  const write = (content: string) =>
    sending.deliver(
      sending.make(accounts.get(womanId)!, accounts.get(manId)!, {
        kind: MessageKind.TEXT,
        content,
        attr: {},
      }),
    )
  const openChat = async (page: Page, peer: string) => {
    await page.getByText('消息', { exact: true }).click()
    const notice = page.getByText('我知道了')
    await notice
      .waitFor({ timeout: 1500 })
      .then(() => notice.click())
      .catch(() => {})
    const row = page.locator('[data-page=ROOT] main > section:not([inert])').getByText(peer, { exact: true })
    await row.waitFor()
    const tapped = await page.evaluate(() => performance.timeOrigin + performance.now())
    await row.click()
    return tapped
  }

  write('开始')
  await openChat(man, '小鹿')
  await openChat(woman, '阿泽')
  const times: number[] = []
  for (let run = 0; run < 50; run++) times.push(await sendTime(man, woman, `第${run}条消息`))

  const burst = 2000
  const started = performance.timeOrigin + performance.now()
  const drawn = drawnAt(man, '最后一条')
  for (let line = 0; line < burst; line++) write(`连发${line}`)
  write('最后一条')
  const rate = burst / (((await drawn) - started) / 1000)

  for (let line = 0; line < 8000; line++) write(`很久以前的第${line}句话`)
  await man.reload()
  await man.locator('[data-page=ROOT] article').first().waitFor()
  const newest = drawnAt(man, '第7999句话')
  const opened = await openChat(man, '小鹿')
  const opening = (await newest) - opened
  const late = await lateFrames(man)
  return [
    { what: 'from the tap on send to the line at the peer', value: ms(median(times)), aim: '50 ms' },
    { what: 'opening a chat with 10,000 messages', value: ms(opening), aim: '150 ms' },
    { what: 'late frames while scrolling it at full speed', value: `${(late * 100).toFixed(1)} %` },
    { what: 'memory after that', value: MB(await usedMemory(man)) },
    { what: 'messages a second that an open chat takes', value: `${Math.round(rate)}` },
  ]
}
