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
  ['one after the other', [done, done, done], ['a', 'b', 'c', '-']],
  ['what waits can be dropped', [drop('b'), done], ['a', 'a', 'c']],
  ['what shows too: the next follows', [drop('a'), done], ['a', 'b', 'c']],
  ['also several', [drop('a', 'b')], ['a', 'c']],
  ['all', [drop('a', 'b', 'c'), done], ['a', '-', '-']],
])('the queue shows one thing at a time: %s', (_, acts, shown) => {
  const turns = new Turns<{ id: string }>()
  for (const item of [a, b, c]) turns.add(item)
  const seen = () => turns.current?.id ?? '-'
  const course = [seen(), ...acts.map((act) => (act(turns), seen()))]
  expect(course).toEqual(shown)
  turns.add(a)
  expect(turns.current).not.toBeNull()
})
