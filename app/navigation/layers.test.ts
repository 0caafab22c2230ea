import { expect, test, vi } from 'vitest'
import { hooks } from '@/core/hooks'
import { Door } from './door'
import { layers } from './layers'

const Page = () => null

/** A page whose code cannot be fetched at first. */
async function open(name: string) {
  const load = vi.fn().mockResolvedValue({ default: Page }).mockRejectedValueOnce(new Error('offline'))
  const layer = layers.add(new Door<object>(load), {}, { look: 'page', name })
  await vi.advanceTimersByTimeAsync(0)
  return layer
}

test('the screen never gets empty: the last page stays, and its code is asked for again', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  hooks.toast = vi.fn()
  const last = await open('LOGIN')
  expect((await open('PHONE_LOGIN')).isOpen).toBe(false)
  layers.back()
  expect(layers.open).toEqual([last])
  await vi.advanceTimersByTimeAsync(3000)
  expect(last.component).toBe(Page)
})
