import { expect, test } from 'vitest'
import { Replies } from './replies'

test('a repeat waits for the first answer; old replies make room and run out', async () => {
  const replies = new Replies(1000)
  let acted = 0
  const ask = (name: string, now: number, text = '') =>
    replies.once([name], {}, now, now + 100, async () => `${name}${++acted}${text}`)

  expect(await Promise.all([ask('buy', 0), ask('buy', 0), ask('claim', 0)])).toEqual([
    'buy1',
    'buy1',
    'claim2',
  ])
  expect(await ask('buy', 90)).toBe('buy1')
  await ask('other', 101)
  expect(await ask('buy', 101), 'run out').toBe('buy4')

  replies.giveUp(['late'], 102, 300, 'given up')
  replies.giveUp(['other'], 102, 300, 'given up')
  expect(await ask('late', 102), 'came too late').toBe('given up')
  expect(await ask('other', 102), 'had come before').toBe('other3')

  await ask('large', 102, 'x'.repeat(900))
  await ask('next', 102)
  expect(await ask('buy', 102), 'no room').toBe('buy7')
})
