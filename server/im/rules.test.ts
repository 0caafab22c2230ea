import { FEMALE, MALE, MessageKind, OFF, OFFICIAL } from '@contract/codes'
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

const man = newAccount(1, 0, { sex: MALE, coin: 10 })
const woman = newAccount(2, 0, { sex: FEMALE })
const official = newAccount(3, 0, { group_flg: OFFICIAL })

test('a message costs a man coins or a card, and earns the woman points', () => {
  const terms = { price: 3, isMutualFollow: false, areAngels: false, isTrial: false }
  const cards = { ...man, user_chat_card: 1, user_accost_card: 1 }
  const cases: [string, Charge | null, Partial<Charge> | null, number][] = [
    ['with coins', chargeFor(man, woman, terms), { coin: 3, card: null }, 1.5],
    ['with a chat card', chargeFor(cards, woman, terms), { coin: 0, card: 'user_chat_card' }, 0.5],
    [
      'with a greeting card, since there is no chat card',
      chargeFor({ ...cards, user_chat_card: 0 }, woman, terms),
      { coin: 0, card: 'user_accost_card' },
      0.5,
    ],
    ['with the last coins', chargeFor({ ...man, coin: 3 }, woman, terms), { coin: 3 }, 1.5],
    ['with too few coins', chargeFor({ ...man, coin: 2 }, woman, terms), null, 0],
    ['from a woman', chargeFor(woman, man, terms), { coin: 0, reason: null }, 0],
    ['to an official account', chargeFor({ ...man, coin: 0 }, official, terms), { coin: 0 }, 0],
    [
      'between people who follow each other: cards are kept',
      chargeFor(cards, woman, { ...terms, isMutualFollow: true }),
      { card: null },
      0,
    ],
    ['between guard angels', chargeFor(man, woman, { ...terms, areAngels: true }), { coin: 0 }, 0],
    ['in a trial chat', chargeFor(man, woman, { ...terms, isTrial: true }), { coin: 0 }, 0],
    ['from a man to a man', chargeFor(man, man, terms), { coin: 3 }, 1.5],
  ]
  for (const [name, charge, expected, points] of cases) {
    if (!expected) expect(charge, name).toBeNull()
    else expect(charge, name).toMatchObject(expected)
    if (charge) expect(pointsFor(charge, woman), name).toBe(points)
  }
  expect(pointsFor({ coin: 3, card: null, reason: null }, man), 'men earn nothing').toBe(0)
})

test('a woman has prices of her own, or those of the intimacy level if she has turned charging off', () => {
  expect(pricesOf({ ...woman, chatp: 9 }, 0).chatp).toBe(9)
  const shy = { ...woman, chatp: 9, open_cge: OFF }
  expect([0, 4.99, 5, 2000].map((value) => pricesOf(shy, value).vidp)).toEqual([30, 30, 29, 20])
  const { chatp, voip, vidp } = newAccount(4, 0, {})
  expect(pricesOf(shy, 0), 'the first level has the default prices').toEqual({ chatp, voip, vidp })
  expect([grown(0, 3), grown(150, 3), levelAt(14.99).level]).toEqual([1.5, 150.6, 2])
})

test('the receiver earns points by answering in time; otherwise the payer gets the coins back', () => {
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

test('the user with the lower throw has to answer, and both users after equal throws', () => {
  const throws = (one: number, other: number) =>
    outcome(MessageKind.TRUTH, { user: 1, dice: one }, { user: 2, dice: other }, () => 0).r_uid
  expect([throws(1, 6), throws(6, 1), throws(3, 3)]).toEqual([1, 2, 0])
})

const message = (seq: number, sender = '2', kind: MessageKind = MessageKind.TEXT) =>
  ({ seq, msg_id: String(seq), sender, is_peer_read: false, chat: { message_type: kind } }) as Message

test('a conversation counts unread messages, gives its history in pages, and moves up when pinned', () => {
  const conversation = new Conversation('2')
  for (let seq = 1; seq <= 10_000; seq++) conversation.add(message(seq, seq % 2 ? '2' : '1'))
  expect(conversation).toMatchObject({ unread: 5000, orderKey: 10_000 })
  expect(conversation.page(Infinity, 2).map(({ seq }) => seq)).toEqual([10_000, 9999])
  expect(conversation.page(2, 20).map(({ seq }) => seq)).toEqual([1])

  conversation.add(message(10_001, '2', MessageKind.ONLINE_NOTICE))
  expect(conversation, 'an online notice counts neither as unread nor as the last message').toMatchObject({
    unread: 5000,
    last: { seq: 10_000 },
  })
  const known = conversation.page(Infinity, 3)[2]!
  conversation.forget(known)
  conversation.remove(known)
  expect(conversation.unread, 'one message lowers the count once').toBe(4999)
  conversation.remove(conversation.last!)
  expect(conversation.last, 'the last message was removed').toMatchObject({ seq: 9998 })
  expect([conversation.read(), conversation.read(), conversation.unread]).toEqual([true, false, 0])

  const newer = new Conversation('3')
  newer.add(message(20_000, '3'))
  conversation.isPinned = true
  expect(conversation.orderKey).toBeGreaterThan(newer.orderKey)
})

test('the push log gives the pushes that a window has missed, or null if some are gone', () => {
  const log = new PushLog()
  for (let count = 1; count <= 5000; count++) log.add(String)
  expect(log.since(4998)).toEqual(['4999', '5000'])
  expect(log.since(5000)).toEqual([])
  expect(log.since(5001), 'a number from before a restart').toBeNull()
  expect(log.since(1)).toBeNull()
  expect(log.since(3000)).toHaveLength(2000)
})
