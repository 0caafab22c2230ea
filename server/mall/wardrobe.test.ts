import { RefusalCode } from '@contract/codes'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type RunningServer, startServer } from '../start'
import { couple, codeOf, type TestClient } from '../testClient'
import { DAY } from '../time'

const FRAME = 101
const FRAME_FOR_GOOD = 106
const BUBBLE = 201

let server: RunningServer
let man: TestClient
let woman: TestClient

beforeAll(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0 })
  ;[man, woman] = await couple(server)
})
afterAll(() => server.close())

test('others see the frame and the bubble that a user has bought and wears, until they expire', async () => {
  const me = server.world.accounts.get(man.id)!
  me.coin = 520
  const frame = await man.call('knapsackBuy', { id: FRAME })
  expect(frame.account.coin).toBe(460)
  const longer = await man.call('knapsackBuy', { id: FRAME })
  expect(longer.item.id).toBe(frame.item.id)
  expect(Date.parse(longer.item.expire_time) - Date.parse(frame.item.expire_time)).toBe(30 * DAY)
  const bubble = await man.call('knapsackBuy', { id: BUBBLE })
  const forGood = await man.call('knapsackBuy', { id: FRAME_FOR_GOOD })
  expect(forGood.account.coin).toBe(0)
  expect(await codeOf(man.call('knapsackBuy', { id: BUBBLE }))).toBe(RefusalCode.NOT_ENOUGH_COINS)
  me.coin = 360
  expect(await codeOf(man.call('knapsackBuy', { id: FRAME_FOR_GOOD }))).toBe(400)
  server.world.wardrobe.add(man.id, FRAME_FOR_GOOD, 7, Date.now())
  expect([me.coin, server.world.wardrobe.hasForGood(man.id, FRAME_FOR_GOOD)]).toEqual([360, true])
  expect(await codeOf(man.call('knapsackBuy', { id: 999 }))).toBe(404)

  const worn = async () => {
    const { avatar_frame, bubble } = await woman.call('toChatUserInfo', { to_user_id: man.id })
    return [avatar_frame, bubble]
  }
  await man.call('knapsackUse', { id: frame.item.id })
  await man.call('knapsackUse', { id: bubble.item.id })
  expect(await worn()).toEqual([FRAME, BUBBLE])
  await man.call('knapsackUse', { id: forGood.item.id })
  expect(await worn()).toEqual([FRAME_FOR_GOOD, BUBBLE])

  server.world.wardrobe.expire(man.id)
  expect(await worn()).toEqual([FRAME_FOR_GOOD, 0])
  expect(await codeOf(man.call('knapsackUse', { id: bubble.item.id }))).toBe(400)
  expect(await codeOf(woman.call('knapsackUse', { id: forGood.item.id }))).toBe(400)
})
