import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { PopupManager } from './popupManager'
import { typing } from './typing'

const door = new Door<object>(async () => ({ default: () => null }))
const openPage = (name: string) => layers.add(door, {}, { look: 'page', name })
const openPopup = () => layers.add(door, {}, { look: 'dialog', name: 'popup' })

/** Queues a popup. `isOpen` says whether it has opened; `close` closes it, and `fail` lets its opener fail. */
function queue() {
  const entry = { isOpen: false, close: () => {}, fail: () => {} }
  PopupManager.tryToPopup(() => {
    entry.isOpen = true
    return new Promise<void>((resolve, reject) => Object.assign(entry, { close: resolve, fail: reject }))
  })
  return entry
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  openPage('ROOT')
})
afterEach(() => {
  for (const layer of layers.open) layers.close(layer)
  vi.useRealTimers()
})

test('popups open one after the other, even if one fails', async () => {
  const [first, second, third] = [queue(), queue(), queue()]
  expect([first.isOpen, second.isOpen]).toEqual([true, false])
  first.close()
  await vi.advanceTimersByTimeAsync(299)
  expect(second.isOpen).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect([second.isOpen, third.isOpen]).toEqual([true, false])
  second.fail()
  await vi.advanceTimersByTimeAsync(300)
  expect(third.isOpen).toBe(true)
  third.close()
  await vi.advanceTimersByTimeAsync(300)
})

test('a queued popup waits until no other is open and the main frame is on top', async () => {
  const [outer, inner] = [openPopup(), openPopup()]
  const waiting = queue()
  layers.close(inner)
  await vi.advanceTimersByTimeAsync(1000)
  expect(waiting.isOpen).toBe(false)
  const page = openPage('SETTING')
  layers.close(outer)
  await vi.advanceTimersByTimeAsync(1000)
  expect(waiting.isOpen).toBe(false)
  layers.close(page)
  await vi.advanceTimersByTimeAsync(300)
  expect(waiting.isOpen).toBe(true)
  waiting.close()
})

test('if an opener never ends, the next popup opens ten seconds after the last one has closed', async () => {
  const [stuck, waiting] = [queue(), queue()]
  const popup = openPopup()
  await vi.advanceTimersByTimeAsync(60_000)
  expect([stuck.isOpen, waiting.isOpen]).toEqual([true, false])
  layers.close(popup)
  await vi.advanceTimersByTimeAsync(10_300)
  expect(waiting.isOpen).toBe(true)
  waiting.close()
})

test.each(['CALL_MAIN_PAGE', 'CAMERA'])('a queued popup does not open over %s', async (name) => {
  const page = openPage(name)
  const waiting = queue()
  expect(waiting.isOpen).toBe(false)
  layers.close(page)
  await vi.advanceTimersByTimeAsync(300)
  expect(waiting.isOpen).toBe(true)
  waiting.close()
})

test('a popup that comes while the user is writing opens on the main frame, after a pause', async () => {
  const page = openPage('CHAT_DIALOG')
  typing.isOn = true
  const waiting = queue()
  layers.close(page)
  await vi.advanceTimersByTimeAsync(1000)
  expect(waiting.isOpen).toBe(false)
  typing.isOn = false
  await vi.advanceTimersByTimeAsync(300)
  expect(waiting.isOpen).toBe(true)
  waiting.close()
})
