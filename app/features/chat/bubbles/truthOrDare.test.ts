/*
 * Checks the wording of both games, the limits of a roll, and who is named to reply.
 */
import { MessageKind } from '@contract/codes'
import { expect, test } from 'vitest'
import { faceOf, gameOf, repliersOf } from './truthOrDare'

test.each([
  [MessageKind.DARE, '大冒险', '做任务'],
  [MessageKind.TRUTH, '真心话', '回答问题'],
])('a challenge of type %i is called %s, and its task is %s', (kind, name, task) => {
  expect(gameOf(kind)).toEqual({ name, task })
})

// 9 is cut to 6, and undefined becomes NaN, which falls back to 1.
test.each([
  [1, 1],
  [6, 6],
  [9, 6],
  [undefined, 1],
])('a roll of %s shows the face %i of the dice', (dice, face) => {
  expect(faceOf(dice)).toBe(face)
})

// 12 is the user's id; 7 is not, so it names the peer.
test.each([
  [0, '【林深】、【晚风】'],
  [12, '【林深】'],
  [7, '【晚风】'],
])('if the result names the user %i (0 means both), these have to reply: %s', (userId, names) => {
  const players = { me: { id: 12, nickname: '林深' }, peer: { nickname: '晚风' } }
  expect(repliersOf(userId, players)).toBe(names)
})
