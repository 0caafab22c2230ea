import { defineConfig } from 'vitest/config'
import app, { alias } from './vite.config.ts'

export default defineConfig({
  resolve: { alias },
  css: app.css,
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'rules',
          include: ['{contract,app,server}/**/*.test.{ts,tsx}'],
          pool: 'threads',
          isolate: false,
          setupFiles: 'scripts/freshStart.ts',
          // Some tests start whole servers, which is slow on a busy machine.
          testTimeout: 30_000,
          hookTimeout: 30_000,
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['e2e/**/*.test.ts'],
          setupFiles: 'e2e/failures.ts',
          // Only for tests that hang. Each wait in a test has a shorter limit of its own, but many waits add up.
          testTimeout: 600_000,
          hookTimeout: 600_000,
          expect: { poll: { timeout: 30_000 } },
          // Each file opens several browser windows. Two files at a time, after the project `rules`, are fastest.
          maxWorkers: 2,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
