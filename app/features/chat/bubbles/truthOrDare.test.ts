import { expect, test } from 'vitest'
import { faceOf, gameOf, repliersOf } from './truthOrDare'

test.each([
  [26, '大冒险', '做任务'],
  [28, '真心话', '回答问题'],
])('challenge %i is %s: %s', (kind, name, task) => {
  expect(gameOf(kind)).toEqual({ name, task })
})

test.each([
  [1, 1],
  [6, 6],
  [9, 6],
  [undefined, 1],
])('a roll of %s shows face %i', (dice, face) => {
  expect(faceOf(dice)).toBe(face)
})

test.each([
  [0, '【林深】、【晚风】'],
  [12, '【林深】'],
  [7, '【晚风】'],
])('user %i has to reply: %s', (userId, names) => {
  const players = { me: { id: 12, nickname: '林深' }, peer: { nickname: '晚风' } }
  expect(repliersOf(userId, players)).toBe(names)
})
