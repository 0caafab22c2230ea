import { expect, test } from 'vitest'
import { Held } from './held'
import { backFromOtherWindow } from './otherWindow'

/** A server that answers only when the test runs the next function of `answers`. */
function slowServer() {
  const answers: ((value: string[] | Error) => void)[] = []
  const held = new Held(
    () =>
      new Promise<string[]>((resolve, reject) =>
        answers.push((value) => (value instanceof Error ? reject(value) : resolve(value))),
      ),
  )
  return { held, answers }
}

test('a change is not undone by a reply that was requested before it', async () => {
  const { held, answers } = slowServer()
  held.take(['old'])
  const asked = held.ask()
  held.change((list) => ['new', ...list])
  answers[0]!(['old'])
  await expect.poll(() => answers.length).toBe(2)
  expect(held.value).toEqual(['new', 'old'])
  answers[1]!(['new', 'old', 'more'])
  expect(await asked).toEqual(['new', 'old', 'more'])
  expect(await held.get()).toBe(held.value)
  expect(answers.length).toBe(2)
})

test('a failed request is reported and keeps the old value, and the next `get` tries again', async () => {
  const { held, answers } = slowServer()
  held.take(['old'])
  held.renew()
  answers[0]!(new Error('no answer'))
  await expect.poll(() => held.hasFailed).toBe(true)
  expect(held.value).toEqual(['old'])
  const next = held.get()
  expect(held.hasFailed).toBe(false)
  answers[1]!(['new'])
  expect(await next).toEqual(['new'])
})

test('a reply that was requested before `clear` is ignored', async () => {
  const { held, answers } = slowServer()
  held.take(['own'])
  void held.ask()
  held.clear()
  expect(held.value).toBe(null)
  answers[0]!(['old'])
  await expect.poll(() => answers.length).toBe(2)
  expect(held.value).toBe(null)
})

test.each([
  ['is taken over', () => {}, ['reply']],
  [
    'is requested again if a newer one came first',
    (held: Held<string[]>) => held.take(['newer']),
    ['requested again'],
  ],
  [
    'is requested again if it was marked as outdated meanwhile',
    (held: Held<string[]>) => held.outdate(),
    ['requested again'],
  ],
  [
    'is requested again if the user was in another window meanwhile',
    backFromOtherWindow,
    ['requested again'],
  ],
])('the value in a reply %s', async (_, meanwhile, expected) => {
  const held = new Held(async () => ['requested again'])
  held.take(['old'])
  const slow = async () => {
    meanwhile(held)
    return { list: ['reply'] }
  }
  expect(await held.takeReply(slow, ({ list }) => list)).toEqual({ list: ['reply'] })
  await expect.poll(() => held.value).toEqual(expected)
})

test('a balance that was requested before coins were spent is requested again', async () => {
  const answers: ((coins: number) => void)[] = []
  const session = { coins: 100 as number | null }
  const balance = new Held<number>(() => new Promise((resolve) => answers.push(resolve)), 30_000, {
    get: () => session.coins,
    set: (coins) => (session.coins = coins),
  })
  balance.look()
  session.coins = 60
  answers[0]!(100)
  await expect.poll(() => answers.length).toBe(2)
  expect(session.coins).toBe(60)
  answers[1]!(55)
  await expect.poll(() => session.coins).toBe(55)
})
