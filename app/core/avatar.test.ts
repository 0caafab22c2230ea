import { expect, test } from 'vitest'
import { replaceDefaultAvatar } from './avatar'

test.each([
  ['https://a.cn/common/avatar/boy_2.png', 'male default'],
  ['https://a.cn/common/avatar/girl_2.png', 'female default'],
  ['https://a.cn/common/head/female.png', 'female default'],
  ['https://a.cn/common/portrait/male.png', 'male default'],
  ['https://a.cn/common/app/female.png', 'female default'],
  ['https://a.cn/common/app/male.png', 'male default'],
  ['https://a.cn/common/app/logo.png', 'https://a.cn/common/app/logo.png'],
  ['https://a.cn/common/gift/male.png', 'https://a.cn/common/gift/male.png'],
  ['https://a.cn/user/male.png', 'https://a.cn/user/male.png'],
])('the avatar %s is shown as: %s', (address, shown) => {
  expect(replaceDefaultAvatar(address, { male: 'male default', female: 'female default' })).toBe(shown)
})
