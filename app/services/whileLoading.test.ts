import { expect, test } from 'vitest'
import { Declined } from '@/core/net/failures'
import { layers } from '@/navigation/layers'
import { loading } from '@/navigation/loading'
import { whileLoading } from './whileLoading'

test('whoever puts the sign aside does not wait for an answer that never comes', async () => {
  expect(await whileLoading('下单', Promise.resolve(7))).toBe(7)
  expect(loading.desc).toBeNull()
  await expect(whileLoading('下单', Promise.reject(new Error('no answer')))).rejects.toThrow('no answer')
  const endless = whileLoading('下单', new Promise(() => {}))
  layers.back()
  await expect(endless).rejects.toThrow(Declined)
})
