import { configure } from 'mobx'
import { vi } from 'vitest'

// One worker runs many test files, which takes a fifth of the time. Each starts with modules, clock and globals of its own.
vi.resetModules()
vi.restoreAllMocks()
vi.unstubAllGlobals()
vi.useRealTimers()

// As in `main.tsx`.
configure({ enforceActions: 'never' })
