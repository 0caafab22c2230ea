import { expect, test } from 'vitest'
import { costOf, incomeOf } from './moneyLine'

const free = { coin: 0, reason: null, chat_card_flg: 0, accost_card_flg: 0 }

test.each([
  ['coins', { coin: 5 }, '-5', 'coin'],
  ['a reason', { reason: '相互关注免费' }, '相互关注免费', undefined],
  ['coins and a reason', { coin: 5, reason: '相互关注免费' }, '-5', 'coin'],
  ['a chat card', { chat_card_flg: 1 }, '-1张', 'chat_card'],
  ['a greeting card and coins', { coin: 3, accost_card_flg: 1 }, '-1张', 'accost_card'],
  ['both cards', { chat_card_flg: 1, accost_card_flg: 1 }, '-1张', 'accost_card'],
  ['nothing', {}, undefined, undefined],
  ['an unknown price', { coin: null }, undefined, undefined],
])('a message that cost %s', (_, fields, text, icon) => {
  const cost = costOf({ ...free, ...fields })
  expect([cost?.text, cost?.icon]).toEqual([text, icon])
})

const now = new Date('2024-05-01T12:00:00').getTime()
const later = '2024-05-01 13:00:00'
const none = { score: 0, reason: null, chat_card_flg: 0, accost_card_flg: 0, get_expire_time: later }

test.each([
  ['points', { score: 2 }, '+2.0积分', 'score'],
  ['part of a point', { score: 2.5, reason: '聊天奖励' }, '+2.5积分', 'score'],
  ['points for a chat card', { score: 2, chat_card_flg: 1 }, '+2.0积分', 'chat_card'],
  [
    'points for a greeting card',
    { score: 2, chat_card_flg: 1, accost_card_flg: 1 },
    '+2.0积分',
    'accost_card',
  ],
  ['points until now', { score: 2, get_expire_time: '2024-05-01 12:00:00' }, '+2.0积分', 'score'],
  ['points that have run out', { score: 2, get_expire_time: '2024-05-01 11:59:59' }, undefined, undefined],
  ['points without an end', { score: 2, get_expire_time: '' }, undefined, undefined],
  ['a reason', { reason: '相互关注', get_expire_time: null }, '相互关注', undefined],
  ['nothing', {}, undefined, undefined],
])('a message that earned %s', (_, fields, text, icon) => {
  const income = incomeOf({ ...none, ...fields }, now)
  expect([income?.text, income?.icon]).toEqual([text, icon])
})
