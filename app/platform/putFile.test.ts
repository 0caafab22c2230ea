import { expect, test, vi } from 'vitest'
import { putFile } from './putFile'

class Request extends EventTarget {
  static last: Request
  status = 0
  readonly upload = new EventTarget()
  readonly setRequestHeader = vi.fn()
  readonly open = vi.fn()
  readonly send = vi.fn()
  readonly abort = vi.fn(() => this.dispatchEvent(new Event('loadend')))
  constructor() {
    super()
    Request.last = this
  }
}

test('an upload fails after half a minute without progress', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('XMLHttpRequest', Request)
  const shares: number[] = []
  const stored = putFile(
    '/a.jpg',
    {},
    new Blob(['a']),
    (share) => shares.push(share),
    new AbortController().signal,
  )
  const { upload, abort } = Request.last
  for (const loaded of [1, 2]) {
    vi.advanceTimersByTime(29_000)
    upload.dispatchEvent(Object.assign(new Event('progress'), { loaded, total: 4 }))
  }
  vi.advanceTimersByTime(29_000)
  expect([shares, abort.mock.calls.length]).toEqual([[0.25, 0.5], 0])
  vi.advanceTimersByTime(1000)
  expect(await stored).toBe(false)
})
