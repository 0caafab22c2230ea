import { expect, test } from 'vitest'
import { Held } from './held'
import { backFromOtherWindow } from './otherWindow'

/** A server that answers when it is told to. */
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

test('a change that comes while the server is asked is not undone by its older answer', async () => {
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

test('a failure is told, keeps what is held, and the next look asks again', async () => {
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

test('an answer from before it was emptied does not come back', async () => {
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
  ['nothing', () => {}, ['reply']],
  ['another reply', (held: Held<string[]>) => held.take(['newer']), ['asked anew']],
  ['word that it has changed', (held: Held<string[]>) => held.outdate(), ['asked anew']],
  ['work in another window', backFromOtherWindow, ['asked anew']],
])('a late reply is taken over unless something came before it: %s', async (_, meanwhile, expected) => {
  const held = new Held(async () => ['asked anew'])
  held.take(['old'])
  const slow = async () => {
    meanwhile(held)
    return { list: ['reply'] }
  }
  expect(await held.takeReply(slow, ({ list }) => list)).toEqual({ list: ['reply'] })
  await expect.poll(() => held.value).toEqual(expected)
})

test('what was spent while the balance was asked for is not given back', async () => {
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
