import { beforeEach, expect, test, vi } from 'vitest'
import { Global } from '@/core/global'
import { BeautyManager } from './beautyManager'

vi.mock('@/platform/beauty/beautify', () => ({ beautify: vi.fn() }))

beforeEach(() => Object.assign(Global.profile, { beautySetting: null, isBeautyOpen: false }))

test('a profile without beauty settings gets the default ones, and existing ones stay', () => {
  BeautyManager.checkBeautySetting()
  expect(Object.keys(Global.profile.beautySetting!)).toHaveLength(29)
  Global.profile.beautySetting = { Smooth: '10' }
  BeautyManager.checkBeautySetting()
  expect(Global.profile.beautySetting).toEqual({ Smooth: '10' })
})

test.each([
  [
    'the default look if no settings are stored',
    null,
    { smooth: 0.8, whiten: 0.8, filter: 'Brighten', filterStrength: 0.6 },
  ],
  [
    'the stored strengths, and the chosen filter with its own strength',
    { Smooth: '0', Whiten: '35', CurFilter: 'Cool', Cool: '100', Brighten: '7' },
    { smooth: 0, whiten: 0.35, filter: 'Cool', filterStrength: 1 },
  ],
  [
    'the nearest or default strengths if the stored ones are impossible',
    { Smooth: '250', Whiten: 'much', CurFilter: 'toString' },
    { smooth: 1, whiten: 0.8, filter: 'Brighten', filterStrength: 0.6 },
  ],
])('the camera picture gets %s', (_, stored, look) => {
  Global.profile.beautySetting = stored
  expect(BeautyManager.look).toEqual(look)
})

test('during a call, the beauty switch decides whether the picture is sent beautified or plain', () => {
  const log: string[] = []
  const stop = BeautyManager.process({
    startCustomVideoProcess: () => log.push('beautified'),
    stopCustomVideoProcess: () => log.push('plain'),
  })
  BeautyManager.isBeautyOpen = true
  BeautyManager.setStrength('Smooth', 50)
  BeautyManager.isBeautyOpen = false
  stop()
  BeautyManager.isBeautyOpen = true
  expect(log).toEqual(['plain', 'beautified', 'plain'])
})
