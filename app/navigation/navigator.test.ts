import { expect, test, vi } from 'vitest'
import { Global } from '@/core/global'
import { Door } from './door'
import { type LayerOptions, layers } from './layers'
import { doorFor, Navigator } from './navigator'
import { type RouteName, routeDoor } from './routeTable'

test.each<[RouteName, boolean, RouteName]>([
  ['WALLET', false, 'LOGIN'],
  ['ROOT', false, 'LOGIN'],
  ['FILLINFO', false, 'FILLINFO'],
  ['IMAGE_VIEWER', false, 'IMAGE_VIEWER'],
  ['TOURIST_PAGE', false, 'TOURIST_PAGE'],
  ['SETTING', true, 'SETTING'],
])('opening %s while isLogined is %s shows %s', (name, isLogined, screen) => {
  expect(doorFor(name, isLogined)).toBe(routeDoor(screen))
})

test('backToRoot closes everything above the main frame except popups that stay or outlive a call', () => {
  const open = (name: string, options: Partial<LayerOptions> = {}) =>
    layers.add(
      new Door<object>(async () => ({ default: () => null })),
      {},
      { look: 'sheet', name, ...options },
    )
  const root = open('ROOT')
  open('page')
  const payment = open('payment', { stays: true })
  const award = open('award', { outlivesCall: true })
  open('popup')
  Navigator.backToRoot({ isAfterCall: true })
  expect(layers.open).toEqual([root, payment, award])
  Navigator.backToRoot()
  expect(layers.open).toEqual([root, payment])
})

test('a page opens below the page of an incoming call, and closes it once the user has touched it', () => {
  for (const name of ['IMAGE_VIEWER', 'FILLINFO'] as const)
    vi.spyOn(routeDoor(name), 'load').mockResolvedValue(() => null)
  const call = layers.add(
    new Door<object>(async () => ({ default: () => null })),
    {},
    { look: 'page', name: 'CALL_MAIN_PAGE' },
  )
  call.isUnasked = true
  void Navigator.push('FILLINFO')
  expect([layers.top, Navigator.isOpen('FILLINFO')]).toEqual([call, true])
  call.isUnasked = false
  void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [] })
  expect([call.isOpen, Navigator.topName]).toEqual([false, 'IMAGE_VIEWER'])
})

test('a recording outlives a call, and one that confirms a purchase belongs to it; a live check ends', () => {
  vi.spyOn(Global, 'isLogined', 'get').mockReturnValue(true)
  vi.spyOn(routeDoor('CAMERA'), 'load').mockResolvedValue(() => null)
  layers.all = []
  const door = new Door<object>(async () => ({ default: () => null }))
  const root = layers.add(door, {}, { look: 'page', name: 'ROOT' })
  void Navigator.push('CAMERA', { takes: 'portrait' })
  void Navigator.push('CAMERA', { takes: 'picture' })
  const selfie = layers.top
  const confirmation = layers.add(door, {}, { look: 'dialog', name: 'popup', stays: true })
  void Navigator.push('CAMERA', { takes: 'video', lines: ['', ''], longest: 15 })
  const video = layers.top
  layers.add(door, {}, { look: 'page', name: 'CALL_MAIN_PAGE' })
  expect(layers.coveredPurchase).toEqual([confirmation, video])
  Navigator.backToRoot({ isAfterCall: true })
  expect(layers.open).toEqual([root, selfie, confirmation, video])
})
