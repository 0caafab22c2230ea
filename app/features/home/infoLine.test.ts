import { expect, test } from 'vitest'
import { infoLine } from './infoLine'

const birthday = `${new Date().getFullYear() - 25}-01-01`

test.each([
  [{ city: '杭州', height: 32 }, '杭州 | 172cm'],
  [{ city: '杭州' }, '杭州'],
  [{ height: 32 }, '172cm'],
  [{}, ''],
  [{ distance: '3km', birthday, work: 12, height: 35, city: '杭州' }, '3km | 25岁 | 互联网 | 175cm'],
  [{ distance: '', birthday }, '25岁'],
])('%j reads "%s"', (told, line) => {
  expect(infoLine({ city: '', height: 0, birthday: '', work: 0, ...told })).toBe(line)
})
