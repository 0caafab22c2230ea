import { beforeEach, expect, test, vi } from 'vitest'
import { Navigator } from '@/navigation/navigator'
import { ServerJumpManager } from './serverJumpManager'

vi.mock('@/navigation/navigator', () => ({ Navigator: { push: vi.fn(), isOnRoot: true } }))

beforeEach(() => {
  vi.mocked(Navigator.push).mockClear()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

test.each([
  [undefined, 'FU_LI', undefined, ['FU_LI']],
  ['2', 'https://kivora.example/a', undefined, ['COMMON_WEB_VIEW', 'https://kivora.example/a']],
  ['1', 'PERSONAL_PAGE', 1002, ['PERSONAL_PAGE', 1002]],
  ['1', 'PERSONAL_PAGE', { id: 1002 }, undefined],
  // Not on the lists: the server signs nobody out.
  ['1', 'LOGIN', undefined, undefined],
])('a notice link of type %s to %s with %j opens %j', (type, target, argument, opened) => {
  ServerJumpManager.openLink(type, target, argument)
  expect(vi.mocked(Navigator.push).mock.calls[0]).toEqual(opened)
})
