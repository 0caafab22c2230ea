import { expect, test } from 'vitest'
import { Declined } from '@/core/net/failures'
import { Door } from './door'
import { layers } from './layers'
import { unlessCancelled, whileLoading } from './whileLoading'

const shown = () => layers.loadingSign?.desc
const openPage = () =>
  layers.add(new Door(async () => ({ default: () => null })), {}, { look: 'page', name: 'WALLET' })

/** Work that ends when it is told to. */
function work<T>() {
  let end: (value: T) => void = () => {}
  return { run: () => new Promise<T>((resolve) => (end = resolve)), end: (value: T) => end(value) }
}

test('a sign is up as long as what it belongs to runs, whatever else begins and ends', async () => {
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

test('the back key puts the sign aside: some work goes on, some is cancelled', async () => {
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

test('a sign goes with the page that it was raised on', () => {
  const page = openPage()
  void whileLoading('正在导出', () => new Promise(() => {}))
  expect(shown()).toBe('正在导出')
  layers.close(page)
  expect(shown()).toBeUndefined()
})
