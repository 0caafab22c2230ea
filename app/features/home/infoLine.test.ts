import { expect, test } from 'vitest'
import { infoLine } from './infoLine'
import { nearLine } from './nearLine'

const birthday = `${new Date().getFullYear() - 25}-01-01`

test.each([
  [infoLine, { city: '杭州', height: 32 }, '杭州 | 172cm'],
  [infoLine, { city: '杭州' }, '杭州'],
  [infoLine, { height: 32 }, '172cm'],
  [infoLine, {}, ''],
  [nearLine, { distance: '3km', birthday, work: 12, height: 35 }, '3km | 25岁 | 互联网 | 175cm'],
  [nearLine, { distance: '', birthday }, '25岁'],
])('%o shows a person with %j as "%s"', (line, told, text) => {
  expect(line({ city: '', height: 0, birthday: '', work: 0, ...told })).toBe(text)
})
