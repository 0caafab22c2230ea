/*
 * Checks the text and icon that `costOf` and `incomeOf` give for a message. Each row overrides a
 * few fields of a neutral message, so it names only what matters to its case. Two undefined values
 * stand for a null result.
 */
import { expect, test } from 'vitest'
import { costOf, incomeOf } from './moneyLine'

const free = { coin: 0, reason: null, chat_card_flg: 0, accost_card_flg: 0 }

// A reason counts only when there are no coins, and a card takes the place of the coins: `coin: 3`
// with a greeting card gives '-1张', not '-3'.
test.each([
  ['coins shows their number', { coin: 5 }, '-5', 'coin'],
  ['nothing shows the reason', { reason: '相互关注免费' }, '相互关注免费', undefined],
  ['coins shows their number instead of a reason', { coin: 5, reason: '相互关注免费' }, '-5', 'coin'],
  ['a chat card shows the card', { chat_card_flg: 1 }, '-1张', 'chat_card'],
  ['a greeting card shows the card instead of coins', { coin: 3, accost_card_flg: 1 }, '-1张', 'accost_card'],
  [
    'both cards shows only the greeting card',
    { chat_card_flg: 1, accost_card_flg: 1 },
    '-1张',
    'accost_card',
  ],
  ['nothing, without a reason, shows nothing', {}, undefined, undefined],
  ['an unknown price shows nothing', { coin: null }, undefined, undefined],
])('a message that cost %s', (_, fields, text, icon) => {
  const cost = costOf({ ...free, ...fields })
  expect([cost?.text, cost?.icon]).toEqual([text, icon])
})

/**
 * Passed to `incomeOf` in place of the clock, so that the expiry cases give the same result on any
 * day.
 */
const now = new Date('2024-05-01T12:00:00').getTime()
const later = '2024-05-01 13:00:00'
/**
 * The end is an hour after `now`, so points count as still open unless a row changes it.
 */
const none = { score: 0, reason: null, chat_card_flg: 0, accost_card_flg: 0, get_expire_time: later }

// The end itself is still in time: at 12:00:00 `now > end` is false, while an end of 11:59:59
// gives null. A score of 0 returns before the end is read, which is why the row with a null end
// still shows its reason.
test.each([
  ['points shows their number', { score: 2 }, '+2.0积分', 'score'],
  ['part of a point shows it', { score: 2.5, reason: '聊天奖励' }, '+2.5积分', 'score'],
  ['points shows the chat card that was used', { score: 2, chat_card_flg: 1 }, '+2.0积分', 'chat_card'],
  [
    'points shows the greeting card rather than the chat card',
    { score: 2, chat_card_flg: 1, accost_card_flg: 1 },
    '+2.0积分',
    'accost_card',
  ],
  [
    'points shows them up to their last second',
    { score: 2, get_expire_time: '2024-05-01 12:00:00' },
    '+2.0积分',
    'score',
  ],
  [
    'points shows nothing after they have expired',
    { score: 2, get_expire_time: '2024-05-01 11:59:59' },
    undefined,
    undefined,
  ],
  ['points shows nothing if their end is unknown', { score: 2, get_expire_time: '' }, undefined, undefined],
  ['nothing shows the reason', { reason: '相互关注', get_expire_time: null }, '相互关注', undefined],
  ['nothing, without a reason, shows nothing', {}, undefined, undefined],
])('a message that earned %s', (_, fields, text, icon) => {
  const income = incomeOf({ ...none, ...fields }, now)
  expect([income?.text, income?.icon]).toEqual([text, icon])
})
