import { expect, test } from 'vitest'
import { Reviews } from './reviews'
import { World } from './world'

test('a refusal gives the reason of the reviewer, or else the usual one of that review', () => {
  const reviews = new Reviews()
  const user = new World().addAccount({})
  const reasonOf = (usualReason?: string, given?: string) => {
    let told = ''
    const decide = (_: boolean, reason: string) => void (told = reason)
    reviews.decide(reviews.add({ kind: '提现审核', user, usualReason, decide }), false, given)
    return told
  }
  expect([reasonOf('账户有误', '资料不符'), reasonOf('账户有误'), reasonOf()]).toEqual([
    '资料不符',
    '账户有误',
    '内容不符合社区规范',
  ])
})
