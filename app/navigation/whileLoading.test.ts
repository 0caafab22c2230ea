import { expect, test } from 'vitest'
import { Declined } from '@/core/net/failures'
import { Door } from './door'
import { layers } from './layers'
import { unlessCancelled, whileLoading } from './whileLoading'

const shown = () => layers.loadingSign?.desc
const openPage = () =>
  layers.add(new Door(async () => ({ default: () => null })), {}, { look: 'page', name: 'WALLET' })

/** An action that ends only when the test runs `end`. */
function work<T>() {
  let end: (value: T) => void = () => {}
  return { run: () => new Promise<T>((resolve) => (end = resolve)), end: (value: T) => end(value) }
}

test('a loading sign stays until its own action has ended, even if others begin and end meanwhile', async () => {
  const [order, picture] = [work<number>(), work<number>()]
  const ordered = whileLoading('下单', order.run)
  const sent = whileLoading('发送中', picture.run)
  expect(shown()).toBe('发送中')
  picture.end(1)
  await sent
  expect(shown()).toBe('下单')
  await expect(whileLoading('搜索', () => Promise.reject(new Error('no answer')))).rejects.toThrow(
    'no answer',
  )
  expect(shown()).toBe('下单')
  order.end(7)
  expect(await ordered).toBe(7)
  expect(shown()).toBeUndefined()
})

test('the back key hides the loading sign, and only unlessCancelled then fails', async () => {
  const post = work<string>()
  const posted = whileLoading('发布', post.run)
  layers.back()
  expect(shown()).toBeUndefined()
  post.end('done')
  expect(await posted).toBe('done')
  const endless = unlessCancelled('下单', () => new Promise(() => {}))
  layers.back()
  await expect(endless).rejects.toThrow(Declined)
})

test('the loading sign disappears when its page closes', () => {
  const page = openPage()
  void whileLoading('正在导出', () => new Promise(() => {}))
  expect(shown()).toBe('正在导出')
  layers.close(page)
  expect(shown()).toBeUndefined()
})
