import { MessageKind } from '@contract/codes'
import { expect, test } from 'vitest'
import { newAccount } from '../account'
import { grown, levelAt, pricesOf } from '../chat/intimacy'
import { DAY } from '../time'
import { Ledger } from '../wallet/ledger'
import { type Charge, chargeFor, pointsFor } from './charge'
import { Conversation, type Message } from './conversation'
import { outcome } from './games'
import { PushLog } from './pushLog'
import { Rewards } from './rewards'

const man = newAccount(1, 0, { sex: 2, coin: 10 })
const woman = newAccount(2, 0, { sex: 3 })
const official = newAccount(3, 0, { group_flg: 3 })

test('what a message costs and earns', () => {
  const terms = { price: 3, isMutualFollow: false, areAngels: false, isTrial: false }
  const cards = { ...man, user_chat_card: 1, user_accost_card: 1 }
  const cases: [string, Charge | null, Partial<Charge> | null, number][] = [
    ['coins', chargeFor(man, woman, terms), { coin: 3, card: null }, 1.5],
    ['chat card first', chargeFor(cards, woman, terms), { coin: 0, card: 'user_chat_card' }, 0.5],
    [
      'then greeting card',
      chargeFor({ ...cards, user_chat_card: 0 }, woman, terms),
      { coin: 0, card: 'user_accost_card' },
      0.5,
    ],
    ['the last coins', chargeFor({ ...man, coin: 3 }, woman, terms), { coin: 3 }, 1.5],
    ['too few coins', chargeFor({ ...man, coin: 2 }, woman, terms), null, 0],
    ['women write for free', chargeFor(woman, man, terms), { coin: 0, reason: null }, 0],
    ['to the house', chargeFor({ ...man, coin: 0 }, official, terms), { coin: 0 }, 0],
    [
      'mutual follow, cards kept',
      chargeFor(cards, woman, { ...terms, isMutualFollow: true }),
      { card: null },
      0,
    ],
    ['guard angels of each other', chargeFor(man, woman, { ...terms, areAngels: true }), { coin: 0 }, 0],
    ['trial', chargeFor(man, woman, { ...terms, isTrial: true }), { coin: 0 }, 0],
    ['men earn nothing', chargeFor(man, man, terms), { coin: 3 }, 1.5],
  ]
  for (const [name, charge, expected, points] of cases) {
    if (!expected) expect(charge, name).toBeNull()
    else expect(charge, name).toMatchObject(expected)
    if (charge) expect(pointsFor(charge, woman), name).toBe(points)
  }
  expect(pointsFor({ coin: 3, card: null, reason: null }, man)).toBe(0)
})

test('prices are her own, or those of the level while she does not charge', () => {
  expect(pricesOf({ ...woman, chatp: 9 }, 0).chatp).toBe(9)
  const shy = { ...woman, chatp: 9, open_cge: 2 }
  expect([0, 4.99, 5, 2000].map((value) => pricesOf(shy, value).vidp)).toEqual([30, 30, 29, 20])
  const { chatp, voip, vidp } = newAccount(4, 0, {})
  expect(pricesOf(shy, 0), 'nobody is dearer for not charging').toEqual({ chatp, voip, vidp })
  expect([grown(0, 3), grown(150, 3), levelAt(14.99).level]).toEqual([1.5, 150.6, 2])
})

test('an answer in time earns the points, a missing one gives the coins back', () => {
  const rewards = new Rewards(new Ledger(() => 0))
  const payer = { ...man }
  const earner = { ...woman }
  rewards.add({ payer, earner, coin: 3, points: 1.5 }, 0)
  rewards.add({ payer, earner, coin: 4, points: 2 }, DAY)
  expect(rewards.answered(earner, payer, DAY + 1)).toBe(2)
  expect(earner.score).toBe(2)
  expect(rewards.giveBack(DAY + 1)).toEqual([{ payer, earner, coin: 3 }])
  expect(payer.coin).toBe(13)
  expect(rewards.giveBack(9 * DAY)).toEqual([])
})

test('the lower throw answers, and both after the same one', () => {
  const throws = (one: number, other: number) =>
    outcome(MessageKind.TRUTH, { user: 1, dice: one }, { user: 2, dice: other }, () => 0).r_uid
  expect([throws(1, 6), throws(6, 1), throws(3, 3)]).toEqual([1, 2, 0])
})

const message = (seq: number, sender = '2', kind = 1) =>
  ({ seq, msg_id: String(seq), sender, is_peer_read: false, chat: { message_type: kind } }) as Message

test('a conversation counts, pages and orders', () => {
  const conversation = new Conversation('2')
  for (let seq = 1; seq <= 10_000; seq++) conversation.add(message(seq, seq % 2 ? '2' : '1'))
  expect(conversation).toMatchObject({ unread: 5000, orderKey: 10_000 })
  expect(conversation.page(Infinity, 2).map(({ seq }) => seq)).toEqual([10_000, 9999])
  expect(conversation.page(2, 20).map(({ seq }) => seq)).toEqual([1])

  conversation.add(message(10_001, '2', 31))
  expect(conversation, 'an online notice is neither unread nor last').toMatchObject({
    unread: 5000,
    last: { seq: 10_000 },
  })
  conversation.remove(conversation.page(Infinity, 3)[2]!)
  expect(conversation.unread, 'the unread one was removed').toBe(4999)
  conversation.remove(conversation.last!)
  expect(conversation.last, 'the last one was removed').toMatchObject({ seq: 9998 })
  expect([conversation.read(), conversation.read(), conversation.unread]).toEqual([true, false, 0])

  const newer = new Conversation('3')
  newer.add(message(20_000, '3'))
  conversation.isPinned = true
  expect(conversation.orderKey).toBeGreaterThan(newer.orderKey)
})

test('the push log gives the gap, and says when it no longer can', () => {
  const log = new PushLog()
  for (let count = 1; count <= 5000; count++) log.add(String)
  expect(log.since(4998)).toEqual(['4999', '5000'])
  expect(log.since(5000)).toEqual([])
  expect(log.since(5001), 'from before a restart').toBeNull()
  expect(log.since(1)).toBeNull()
  expect(log.since(3000)).toHaveLength(2000)
})
