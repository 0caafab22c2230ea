import { expect, test, vi } from 'vitest'
import { isRiskRemindDue } from './messageTab'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))

test.each([
  [null, true],
  ['2026-04-30 12:00:01', false],
  ['2026-04-30 12:00:00', true],
  ['2026-05-02 12:00:00', false],
])('warned at %s, the user is warned again: %s', (record, expected) => {
  expect(isRiskRemindDue(record, new Date('2026-05-01 12:00:00'))).toBe(expected)
})
