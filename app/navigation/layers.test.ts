import { expect, test, vi } from 'vitest'
import { Door } from './door'
import { layers } from './layers'
import { whileLoading } from './whileLoading'

const Page = () => null

/** Opens a page whose code cannot be loaded at the first try. */
async function open(name: string, bgClose?: boolean) {
  const load = vi.fn().mockResolvedValue({ default: Page }).mockRejectedValueOnce(new Error('offline'))
  const layer = layers.add(new Door<object>(load), {}, { look: 'page', name, bgClose })
  await vi.waitFor(() => expect(layer.hasFailed).toBe(true))
  return layer
}

test('the user can leave a page whose code was not loaded, unless it is the last, or load it again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const last = await open('LOGIN')
  await open('PHONE_LOGIN', false)
  layers.back()
  layers.back()
  expect(layers.open).toEqual([last])
  await last.load()
  expect([last.component, last.hasFailed]).toEqual([Page, false])
})

test('the loading sign is hidden while the page of a call is open', async () => {
  vi.useFakeTimers()
  const door = new Door<object>(async () => ({ default: Page }))
  void whileLoading('上传中...', () => new Promise(() => {}))
  const call = layers.add(door, {}, { look: 'page', name: 'CALL_MAIN_PAGE' })
  expect(layers.loadingSign).toBeUndefined()
  layers.close(call)
  expect(layers.loadingSign).toBeDefined()
  layers.back()
  expect(layers.loadingSign).toBeUndefined()
})

test('a popup opens below the page of an incoming call until the user has touched that page', () => {
  const door = new Door<object>(async () => ({ default: Page }))
  const open = (look: 'page' | 'sheet') => layers.add(door, {}, { look, name: look })
  const call = open('page')
  call.isUnasked = true
  const late = open('sheet')
  expect(layers.top).toBe(call)
  call.isUnasked = false
  const asked = open('sheet')
  expect(layers.open.slice(-3)).toEqual([late, call, asked])
})

test('a page opens below a popup that stays on top', () => {
  const door = new Door<object>(async () => ({ default: Page }))
  const notice = layers.add(door, {}, { look: 'dialog', name: 'popup', staysOnTop: true })
  const late = layers.add(door, {}, { look: 'page', name: 'SOCIAL_USER' })
  expect(layers.open.slice(-2)).toEqual([late, notice])
})
