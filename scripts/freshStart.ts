import { configure } from 'mobx'
import { afterAll, vi } from 'vitest'

// One worker runs many test files, which is five times as fast as a worker for each. So each file first gets fresh
// modules, the real clock and the original globals.
vi.resetModules()
vi.restoreAllMocks()
vi.unstubAllGlobals()
vi.useRealTimers()

// As in `main.tsx`.
configure({ enforceActions: 'never' })

// Waits for modules that are still loading: the next test file would get them, without its own mocks.
afterAll(() => vi.dynamicImportSettled())
