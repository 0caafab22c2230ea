import { expect, test } from 'vitest'
import { Turns } from './turns'

const a = { id: 'a' }
const b = { id: 'b' }
const c = { id: 'c' }
type Act = (turns: Turns<{ id: string }>) => void
const done: Act = (turns) => turns.done()
const drop =
  (...ids: string[]): Act =>
  (turns) =>
    turns.drop(({ id }) => ids.includes(id))

test.each<[string, Act[], string[]]>([
  ['each follows when the one before is done', [done, done, done], ['a', 'b', 'c', '-']],
  ['one that waits can be dropped', [drop('b'), done], ['a', 'a', 'c']],
  ['if the current one is dropped, the next follows', [drop('a'), done], ['a', 'b', 'c']],
  ['several can be dropped at once', [drop('a', 'b')], ['a', 'c']],
  ['all can be dropped at once', [drop('a', 'b', 'c'), done], ['a', '-', '-']],
])('the queue shows one item at a time: %s', (_, acts, shown) => {
  const turns = new Turns<{ id: string }>()
  for (const item of [a, b, c]) turns.add(item)
  const seen = () => turns.current?.id ?? '-'
  const course = [seen(), ...acts.map((act) => (act(turns), seen()))]
  expect(course).toEqual(shown)
  turns.add(a)
  expect(turns.current).not.toBeNull()
})
