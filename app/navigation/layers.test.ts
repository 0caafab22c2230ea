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

test('an incoming call hides the loading signs of what the user began before', async () => {
  vi.useFakeTimers()
  const door = new Door<object>(async () => ({ default: Page }))
  void whileLoading('上传中...', () => new Promise(() => {}))
  const call = layers.add(door, {}, { look: 'page', name: 'CALL_MAIN_PAGE' })
  call.isUnasked = true
  // The call has come while the user was choosing a video.
  void whileLoading('视频压缩中', () => new Promise(() => {}))
  expect(layers.loadingSign).toBeUndefined()
  call.isUnasked = false
  expect(layers.loadingSign).toBeUndefined()
  layers.close(call)
  for (const desc of ['视频压缩中', '上传中...', undefined]) {
    expect(layers.loadingSign?.desc).toBe(desc)
    layers.back()
  }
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

test('neither a page nor a loading sign covers a popup that stays on top', () => {
  const door = new Door<object>(async () => ({ default: Page }))
  const notice = layers.add(door, {}, { look: 'dialog', name: 'popup', staysOnTop: true })
  const late = layers.add(door, {}, { look: 'page', name: 'SOCIAL_USER' })
  expect(layers.open.slice(-2)).toEqual([late, notice])
  void whileLoading('上传中...', () => new Promise(() => {}))
  expect(layers.loadingSign).toBeUndefined()
  layers.close(notice)
  expect(layers.loadingSign).toBeDefined()
})
