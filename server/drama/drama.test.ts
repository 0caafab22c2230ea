import { MALE } from '@contract/codes'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { md5 } from '../api/wire'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'
import { addDays } from '../vip/membership'

let server: RunningServer
let client: TestClient

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.' })
  client = new TestClient(server)
  await client.signUp('13800000001', '阿泽', MALE)
})
afterEach(() => server.close())

test('only members can play the episodes for members, and nobody can open files outside the dramas', async () => {
  const { cos_url, cos_auth } = await client.call('openAppConfig')
  const { short_play_resource_url } = await client.call('systemConfig')
  const [drama] = (await client.call('drama', { page: 1 })).list
  const open = async (file: string, cookie = `authorization=${client.token}`) => {
    const address = `${short_play_resource_url}${drama!.code}/${file}`
    const t = Math.floor(Date.now() / 1000)
    const sign = md5(cos_auth + address.replaceAll(cos_url, '') + t)
    const headers = { Range: 'bytes=0-99', Cookie: cookie }
    return (await fetch(`${client.base}${address}?sign=${sign}&t=${t}`, { headers })).status
  }
  const { limit_num, num } = drama!
  const files = [1, limit_num, limit_num + 1, num].map((episode) => `${episode}.mp4`)
  const all = () => Promise.all(files.map((file) => open(file)))
  expect(num).toBeGreaterThan(25)
  expect(await all()).toEqual([206, 206, 403, 403])
  addDays(server.world.accounts.get(client.id)!, 1, Date.now())
  expect(await all()).toEqual([206, 206, 206, 206])
  expect(await open(files[3]!, '')).toBe(403)
  const others = [`0${num}.mp4`, `${num + 1}.mp4`, `..%2f${drama!.code}%2f${num}.mp4`, '..%2f..%2fplays.ts']
  for (const file of others) expect(await open(file), file).toBe(404)
})

test('the history lists the last watched drama first, with the last watched episode', async () => {
  const report = (short_player_id: number, episodes: number) =>
    client.call('dramaReport', { short_player_id, episodes })
  for (const [id, episode] of [
    [1, 1],
    [2, 1],
    [1, 2],
  ])
    await report(id!, episode!)
  const { list } = await client.call('dramaHistory', { page: 1 })
  expect(list.map(({ id, episodes }) => [id, episodes])).toEqual([
    [1, 2],
    [2, 1],
  ])
  for (const [id, episode] of [
    [1, 0],
    [1, 99],
    [99, 1],
  ])
    expect(await codeOf(report(id!, episode!))).toBe(404)
})
