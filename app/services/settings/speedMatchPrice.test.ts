import { expect, test, vi } from 'vitest'
import { Popup } from '@/navigation/popup'
import { choosePrice } from './speedMatchPrice'

vi.mock('@/navigation/toast', () => ({ Toast: { show() {} } }))
vi.mock('@/navigation/popup', () => ({ Popup: { showInfoPicker: vi.fn() } }))
vi.mock('../net', () => ({ Net: {} }))

const items = [
  { key: 30, charm_limit: 0, level: 0 },
  { key: 40, charm_limit: 400, level: 2 },
  { key: 50, charm_limit: 900, level: 3 },
]

test.each([
  ['the user can choose another price', { charm: 400, current: 30 }, 1, 0, 40],
  ['the same price changes nothing', { charm: 400, current: 40 }, 1, 1, undefined],
  ['the user cannot choose a locked price', { charm: 400, current: 30 }, 2, 0, undefined],
  [
    'the user cannot choose a locked price if the current price is not in the list',
    { charm: 0, current: 7 },
    2,
    0,
    undefined,
  ],
  ['nothing changes if the user closes the list', { charm: 400, current: 30 }, undefined, 0, undefined],
])('%s', async (_, standing, tapped, preselected, price) => {
  vi.mocked(Popup.showInfoPicker).mockResolvedValueOnce(tapped)
  expect(await choosePrice('速配价格', items, standing)).toBe(price)
  const options = items.map(
    ({ key, charm_limit, level }) =>
      `${key} 金豆/分钟${standing.charm < charm_limit ? `(${level}级开通)` : ''}`,
  )
  expect(Popup.showInfoPicker).toHaveBeenLastCalledWith({ title: '速配价格', options }, preselected)
})
