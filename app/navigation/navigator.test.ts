import { expect, test, vi } from 'vitest'
import { doorFor } from './navigator'
import { routes, unbuilt } from './routeTable'

test.each([
  ['WALLET', false, routes.LOGIN],
  ['ROOT', false, routes.LOGIN],
  ['FILLINFO', false, routes.FILLINFO],
  ['IMAGE_VIEWER', false, routes.IMAGE_VIEWER],
  ['TOURIST_PAGE', false, routes.TOURIST_PAGE],
  ['SETTING', true, routes.SETTING],
  ['TREASURY', true, unbuilt],
] as const)('%s while signed in is %s', (name, isLogined, door) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(doorFor(name, isLogined)).toBe(door)
})
