import { expect, test, vi } from 'vitest'

test.each([
  ['has no storage', { localStorage: null, sessionStorage: null }],
  [
    'refuses access to its storage',
    {
      get localStorage() {
        throw new DOMException('denied', 'SecurityError')
      },
      get sessionStorage() {
        throw new DOMException('denied', 'SecurityError')
      },
    },
  ],
])('if the browser %s, the app keeps values in memory', async (_, browser) => {
  vi.resetModules()
  vi.stubGlobal('window', browser)
  const { preferences, windowNotes } = await import('./preferences')
  for (const store of [preferences, windowNotes]) {
    store.set('one', '1')
    store.set('two', '2')
    store.remove('two')
    expect([store.get('one'), store.get('two')]).toEqual(['1', null])
  }
  expect(preferences.keys()).toEqual(['one'])
})
