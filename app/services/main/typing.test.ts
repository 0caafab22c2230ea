import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { afterTyping, followTyping } from './typing'

const openPopup = () =>
  layers.add(new Door<object>(async () => ({ default: () => null })), {}, { look: 'dialog', name: 'popup' })

let type: () => void

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('window', globalThis)
  const page = new EventTarget()
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page))
  followTyping()
  type = () => page.dispatchEvent(new Event('input'))
})
afterEach(() => {
  for (const layer of layers.open) layers.close(layer)
  vi.useRealTimers()
})

test('popups that wait for the user to pause in writing open three seconds later, one after the other', async () => {
  type()
  for (let times = 0; times < 2; times++) afterTyping(openPopup)
  await vi.advanceTimersByTimeAsync(2900)
  type()
  await vi.advanceTimersByTimeAsync(2900)
  expect(layers.open).toHaveLength(0)
  await vi.advanceTimersByTimeAsync(100)
  const [first, ...others] = layers.open
  expect(others).toEqual([])
  layers.close(first!)
  expect(layers.open).toHaveLength(1)
})

test('a popup opens immediately over one that was open before, unless the user is writing', () => {
  openPopup()
  afterTyping(openPopup)
  expect(layers.open).toHaveLength(2)
})
