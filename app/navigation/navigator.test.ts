import { expect, test, vi } from 'vitest'
import { Door } from './door'
import { layers } from './layers'
import { doorFor, Navigator } from './navigator'
import { routes } from './routeTable'

test.each([
  ['WALLET', false, routes.LOGIN],
  ['ROOT', false, routes.LOGIN],
  ['FILLINFO', false, routes.FILLINFO],
  ['IMAGE_VIEWER', false, routes.IMAGE_VIEWER],
  ['TOURIST_PAGE', false, routes.TOURIST_PAGE],
  ['SETTING', true, routes.SETTING],
] as const)('%s while signed in is %s', (name, isLogined, door) => {
  expect(doorFor(name, isLogined)).toBe(door)
})

test('back on the main frame, only what is to stay lies over it', () => {
  const open = (name: string, stays = false) =>
    layers.add(new Door<object>(async () => ({ default: () => null })), {}, { look: 'sheet', name, stays })
  const [root, , payment] = [open('ROOT'), open('page'), open('payment', true), open('popup')]
  Navigator.backToRoot()
  expect(layers.open).toEqual([root, payment])
})

test('a page that opens over a call takes its place, and the call goes on in its small window', () => {
  for (const name of ['IMAGE_VIEWER', 'FILLINFO'] as const)
    vi.spyOn(routes[name], 'load').mockResolvedValue(() => null)
  const call = layers.add(
    new Door<object>(async () => ({ default: () => null })),
    {},
    { look: 'page', name: 'CALL_MAIN_PAGE' },
  )
  void Navigator.push('FILLINFO')
  void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [] })
  expect([call.isOpen, Navigator.isOpen('FILLINFO')]).toEqual([false, true])
})
