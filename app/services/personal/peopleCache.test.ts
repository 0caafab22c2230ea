import { expect, test } from 'vitest'
import { PeopleCache } from './peopleCache'

test('an answer that a change has overtaken is asked for again', async () => {
  let follow = 0
  let asked = 0
  const people = new PeopleCache(async () => {
    const answer = { follow }
    if (++asked === 1) {
      follow = 1
      people.change(7, { follow })
    }
    return answer
  })
  expect(await people.ask(7)).toEqual({ follow: 1 })
  expect([people.get(7), people.isFresh(7), asked]).toEqual([{ follow: 1 }, true, 2])
})
