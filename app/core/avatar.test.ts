import { expect, test } from 'vitest'
import { replaceDefaultAvatar } from './avatar'

test.each([
  ['https://a.cn/common/avatar/boy_2.png', 'M'],
  ['https://a.cn/common/avatar/girl_2.png', 'F'],
  ['https://a.cn/common/head/female.png', 'F'],
  ['https://a.cn/common/portrait/male.png', 'M'],
  ['https://a.cn/common/app/female.png', 'F'],
  ['https://a.cn/common/app/male.png', 'M'],
  ['https://a.cn/common/app/logo.png', 'https://a.cn/common/app/logo.png'],
  ['https://a.cn/common/gift/male.png', 'https://a.cn/common/gift/male.png'],
  ['https://a.cn/user/male.png', 'https://a.cn/user/male.png'],
])('shows %s as %s', (address, shown) => {
  expect(replaceDefaultAvatar(address, { male: 'M', female: 'F' })).toBe(shown)
})
