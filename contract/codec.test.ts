import { describe, expect, test } from 'vitest'
import { any, dict, int, intMap, list, num, opt, record, str, type Codec } from './codec'

const Row = record({ id: int, price: opt(num) })
const Page = record({ title: str, rows: list(Row), counts: opt(intMap(int)), extra: any })

describe('the error of a failed read names the field, but not its value', () => {
  test.each<[string, Codec<unknown>, unknown]>([
    ['value is not an object', Page, 'secret'],
    ['title is not a text', Page, { rows: [] }],
    ['rows[1].id is not an integer', Page, { title: 'a', rows: [{ id: 1 }, { id: 'secret' }] }],
    ['counts.7 is not an integer', Page, { title: 'a', rows: [], counts: { 7: 'secret' } }],
    ['counts.x is not an integer key', Page, { title: 'a', rows: [], counts: { x: 1 } }],
    ['[1][1] is not an integer', list(list(int)), [[1], [2, 2.5]]],
    ['a[1] is not a text', dict(list(str)), { a: ['b', null] }],
  ])('%s', (message, codec, value) => {
    expect(() => codec.read(value)).toThrow(expect.objectContaining({ message }))
  })
})

test('absent and null optional keys read as null, unknown keys are dropped', () => {
  const empty = { title: 'a', rows: [{ id: 1, price: null }], counts: null, extra: null }
  expect(Page.read({ title: 'a', rows: [{ id: 1 }], other: 1 })).toEqual(empty)
  expect(Page.read(empty)).toEqual(empty)
})

test('integer keys are held as numbers and travel as text', () => {
  const counts = intMap(int).read({ 12: 3, '-3': 1 })
  expect([counts.get(12), counts.get(-3)]).toEqual([3, 1])
  expect(intMap(int).write(counts)).toEqual({ 12: 3, '-3': 1 })
})

test('the writer emits every field in the order of its declaration, empty ones as null', () => {
  const page = {
    extra: undefined,
    counts: new Map([[7, 1]]),
    rows: [{ price: undefined, id: 1 }],
    title: 'a',
  }
  expect(JSON.stringify(Page.write(page as never))).toBe(
    '{"title":"a","rows":[{"id":1,"price":null}],"counts":{"7":1},"extra":null}',
  )
})
