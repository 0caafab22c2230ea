import { expect, test, vi } from 'vitest'
import { Door } from './door'
import { layers } from './layers'

const Page = () => null

/** A page whose code cannot be fetched at first. */
async function open(name: string, held?: boolean) {
  const load = vi.fn().mockResolvedValue({ default: Page }).mockRejectedValueOnce(new Error('offline'))
  const layer = layers.add(new Door<object>(load), {}, { look: 'page', name, held })
  await vi.waitFor(() => expect(layer.hasFailed).toBe(true))
  return layer
}

test('a page without its code can be left, but for the last one, and asks for it again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const last = await open('LOGIN')
  await open('PHONE_LOGIN', true)
  layers.back()
  layers.back()
  expect(layers.open).toEqual([last])
  await last.load()
  expect([last.component, last.hasFailed]).toEqual([Page, false])
})
