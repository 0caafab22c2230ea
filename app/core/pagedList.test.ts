import { expect, test } from 'vitest'
import { byPageNumber, PagedList } from './pagedList'

const rows = (...ids: number[]) => ids.map((id) => ({ id, name: `${id}` }))

test('after a row was removed, no other row is missing from the next page', async () => {
  let listed = rows(1, 2, 3, 4, 5, 6, 7)
  const list = new PagedList<(typeof listed)[number]>({
    keyOf: ({ id }) => id,
    load: byPageNumber(3, async (page) => listed.slice((page - 1) * 3, page * 3)),
  })
  const ids = () => list.items.map(({ id }) => id)
  const drop = (id: number) => {
    listed = listed.filter((row) => row.id !== id)
    list.remove(id)
  }

  await list.refresh()
  drop(2)
  await list.more()
  expect(ids(), 'removed from the first page').toEqual([1, 3, 4])
  await list.more()
  drop(1)
  expect(ids()).toEqual([3, 4, 5, 6, 7])
  list.change(4, { name: 'new' })
  await list.more()
  expect(ids(), 'removed after a later page has loaded').toEqual([3, 4, 5, 6, 7])
  expect(list.items[1]).toEqual({ id: 4, name: 'new' })
  expect(list.hasMore).toBe(false)
  listed = rows(9, 3, 4, 5, 6, 7, 8)
  await list.renew()
  expect([ids(), list.hasMore], 'renewed as far as it was loaded').toEqual([[9, 3, 4, 5, 6, 7], true])
})

test('a change is not undone by a page that was requested before it', async () => {
  let listed = rows(1, 2, 3)
  const list = new PagedList<(typeof listed)[number]>({
    keyOf: ({ id }) => id,
    load: byPageNumber(9, async () => listed),
  })
  const ids = () => list.items.map(({ id }) => id)
  const writing = list.refresh()
  listed = rows(4, 1, 2, 3)
  list.prepend(listed[0]!)
  await writing
  expect(ids()).toEqual([4, 1, 2, 3])
  const deleting = list.refresh()
  listed = rows(4, 1, 3)
  list.remove(2)
  await deleting
  expect([ids(), list.isLoading]).toEqual([[4, 1, 3], false])
})

test('a list that repeats its rows without end stops loading', async () => {
  let pages = 0
  const list = new PagedList({
    keyOf: ({ id }) => id,
    load: byPageNumber(3, async () => (pages++ % 2 ? rows(1, 2, 3) : rows(4, 5, 6))),
  })
  await list.refresh()
  for (let asked = 0; asked < 9; asked++) await list.more()
  expect([list.items.length, pages]).toEqual([6, 5])
})
