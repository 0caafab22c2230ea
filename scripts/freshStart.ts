import { configure } from 'mobx'
import { afterAll, vi } from 'vitest'

// One worker runs many test files, which takes a fifth of the time. Each starts with modules, clock and globals of its own.
vi.resetModules()
vi.restoreAllMocks()
vi.unstubAllGlobals()
vi.useRealTimers()

// As in `main.tsx`.
configure({ enforceActions: 'never' })

// Code that is still loading would come to the next file, without its mocks.
afterAll(() => vi.dynamicImportSettled())
