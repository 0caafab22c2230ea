import { MessageKind, OFFICIAL } from '@contract/codes'
import type { Page } from 'playwright-core'
import type { TestApp } from '../e2e/app'
import { idOf } from '../e2e/couple'
import { flick } from '../e2e/flick'
import { signUp } from '../e2e/people'
import { median, type Row } from './row'

const CONVERSATIONS = 500
const MESSAGES = 10_000
const FLICKS = 12

/** The share of late frames while the list is flicked, with the processor slowed 4 times. */
async function lateFrames(page: Page, way: 'up' | 'down'): Promise<number> {
  const browser = await page.context().newCDPSession(page)
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const frames = page.evaluate(
    (time) =>
      new Promise<number[]>((resolve) => {
        const frames: number[] = []
        const start = performance.now()
        const next = (last: number) =>
          requestAnimationFrame((now) => {
            frames.push(now - last)
            if (now - start < time) next(now)
            else resolve(frames)
          })
        requestAnimationFrame(next)
      }),
    FLICKS * 900,
  )
  for (let count = 0; count < FLICKS; count++) {
    await flick(page, way)
    await page.waitForTimeout(800)
  }
  const all = await frames
  await browser.detach()
  return all.filter((frame) => frame > 17.5).length / all.length
}

/** How many messages each flick passes. The next flick waits until the list has come to rest. */
async function passedByFlick(page: Page): Promise<number[]> {
  const top = () =>
    page.locator('[data-page=CHAT_DIALOG] [data-id]').evaluateAll((rows) => {
      const row = rows.find((one) => one.getBoundingClientRect().bottom > 240)
      return Number(/\d+(?=句)/.exec(row!.textContent!)![0])
    })
  const passed: number[] = []
  for (let count = 0; count < FLICKS; count++) {
    const before = await top()
    await flick(page, 'down')
    await page.waitForTimeout(2000)
    passed.push(before - (await top()))
  }
  return passed
}

export async function scrollRows(app: TestApp): Promise<Row[]> {
  const page = await app.window()
  await signUp(app, page, { mobile: '13800000001', nickname: '阿泽' })
  await app.dev('people', { count: 900 })
  const { accounts, sending } = app.server.world
  const me = accounts.get(await idOf(page))!
  const friends = [...accounts.values()]
    .filter(({ id, group_flg }) => id !== me.id && group_flg !== OFFICIAL)
    .slice(0, CONVERSATIONS)
  const write = (friend: (typeof friends)[number], content: string) =>
    sending.deliver(sending.make(friend, me, { kind: MessageKind.TEXT, content }))
  for (const friend of friends) write(friend, '你好')
  for (let line = 1; line <= MESSAGES; line++) write(friends.at(-1)!, `第${line}句话`)

  await page.getByText('消息', { exact: true }).click()
  await page.getByText('我知道了').click()
  const newest = page.locator('[data-page=ROOT] main').getByText(`第${MESSAGES}句话`)
  await newest.waitFor()
  // Begins with a fresh page: this one is still busy with thousands of new messages and their banners.
  await page.reload()
  await page.getByText('消息', { exact: true }).click()
  await newest.waitFor()
  await page.waitForTimeout(1000)
  const list = await lateFrames(page, 'up')
  await page.reload()
  await page.getByText('消息', { exact: true }).click()
  await newest.click()
  await page.waitForTimeout(1000)
  const passed = await passedByFlick(page)
  const chat = await lateFrames(page, 'down')
  const share = (value: number) => `${(value * 100).toFixed(1)} %`
  return [
    {
      what: `late frames in ${CONVERSATIONS} conversations, processor slowed 4 times`,
      value: share(list),
      aim: '10 %',
    },
    { what: 'late frames in the chat, processor slowed 4 times', value: share(chat), aim: '10 %' },
    {
      what: 'messages passed by a flick: median, most',
      value: `${median(passed)}, ${Math.max(...passed)}`,
      aim: 'equal: the list never jumps',
    },
  ]
}
