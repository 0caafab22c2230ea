import { expect, test } from 'vitest'
import { ProfileTagData } from './profileTagData'

test.each([
  ['', []],
  ['3,17,42', [3, 17, 42]],
  ['3,,0,5', [3, 5]],
  ['5,x,56,55,2.5,-1', [5, 55]],
])('the text "%s" is read as the tags %j', (text, tags) => {
  expect(ProfileTagData.formatTag(text)).toEqual(tags)
})

test.each([
  [1, '你永远是对的', '#a164f0'],
  [35, '高冷', '#2b8ffe'],
  [36, '等你主动社畜', '#ffa101'],
  [41, '爱干净', '#e67965'],
  [55, '吃苦耐劳', '#e67965'],
])('tag %i is shown as %s in the colour %s', (tag, text, colour) => {
  expect([ProfileTagData.getOnes(tag - 1), ProfileTagData.getColor(tag - 1)]).toEqual([text, colour])
})
