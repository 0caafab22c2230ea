import { expect, test } from 'vitest'
import { Replies, ReplyRooms } from './replies'

/** Sends requests. Each new answer has the next number, so a kept reply can be recognized. */
function asker(replies: Replies) {
  let acted = 0
  return (name: string, now: number, { text = '', isOnce = true } = {}) =>
    replies.answer(
      { name: [name], body: {}, isOnce, now, until: now + 100 },
      async () => `${name}${++acted}${text}`,
    )
}

test('a repeated request gets the reply to the first one, until that expires', async () => {
  const replies = new Replies()
  const ask = asker(replies)
  expect(await Promise.all([ask('buy', 0), ask('buy', 0), ask('claim', 0)])).toEqual([
    'buy1',
    'buy1',
    'claim2',
  ])
  expect(await ask('buy', 90)).toBe('buy1')
  await ask('other', 101)
  expect(await ask('buy', 101), 'expired').toBe('buy4')

  replies.giveUp(['late'], 102, 300, 'given up')
  replies.giveUp(['other'], 102, 300, 'given up')
  expect(await ask('late', 102), 'it arrived after it was given up').toBe('given up')
  expect(await ask('other', 102), 'it had arrived before').toBe('other3')
})

test('if there is no room, replies to requests that can safely run again are dropped first', async () => {
  const ask = asker(new Replies(1500))
  await ask('buy', 0)
  await ask('read', 1, { isOnce: false })
  await ask('list', 2, { isOnce: false, text: 'x'.repeat(900) })
  await ask('claim', 3)
  expect([await ask('buy', 4), await ask('read', 4, { isOnce: false })]).toEqual(['buy1', 'read5'])
  const long = { isOnce: false, text: 'x'.repeat(2000) }
  const [first, second] = [await ask('long', 4, long), await ask('long', 4, long)]
  expect(second, 'too long to be kept').not.toBe(first)
  await ask('large', 5, { text: 'x'.repeat(1500) })
  await ask('next', 6)
  expect(await ask('buy', 7), 'dropped for a reply that fills the room').toBe('buy10')
})

test('all sessions of a user share the kept replies, but a guessed token does not open them', async () => {
  const open = new Set(['7 token', '8 other'])
  const rooms = new ReplyRooms((userId, token) => open.has(`${userId} ${token}`))
  const own = rooms.of(7, 'token', 0)
  const ask = asker(own)
  await ask('sign out', 0)
  open.clear()
  const common = rooms.of(7, 'guessed', 1)
  expect([rooms.of(0, '', 1), rooms.of(7, 'token', 1)]).toEqual([common, own])
  expect([common === own, await ask('sign out', 1)]).toEqual([false, 'sign out1'])
  open.add('7 next')
  expect(rooms.of(7, 'next', 1) === own, 'signed in again').toBe(true)
  expect([rooms.of(7, 'token', 1) === own, rooms.of(7, 'guessed', 1) === common]).toEqual([true, true])
  open.clear()
  open.add('8 other')
  rooms.of(8, 'other', 200)
  expect(rooms.of(7, 'next', 200)).toBe(common)
})
