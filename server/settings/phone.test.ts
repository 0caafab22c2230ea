import { afterAll, beforeAll, expect, test } from 'vitest'
import { type RunningServer, startServer } from '../start'
import { TestClient } from '../testClient'

let server: RunningServer
beforeAll(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0 })
})
afterAll(() => server.close())

const codeFor = (mobile: string) => server.world.smsCodes.latest(mobile)!.code

/** Somebody who has signed in through WeChat. */
async function newcomer(wx_id: string): Promise<TestClient> {
  const client = new TestClient(server)
  const { id } = server.world.addAccount({ wx_id, new_flg: false })
  return Object.assign(client, { id, token: server.world.sessions.start(id).token })
}

test('a number is bound once, changed with its own consent, and never taken from another', async () => {
  const [first, second, third] = ['13800000011', '13800000012', '13800000013']
  const one = await newcomer('one')
  const other = await newcomer('other')
  const bind = async (client: TestClient, mobile: string, token: string | null = null) => {
    await client.call('systemSendSms', { mobile, type: '5', len: 4 })
    return client.call('changeBindPhone', { token, mobile, code: codeFor(mobile) })
  }
  await bind(one, first)
  await expect(bind(other, first)).rejects.toMatchObject({ message: '该手机号已绑定其他账号' })
  const guess = other.call('changeBindPhone', { token: null, mobile: first, code: '0000' })
  await expect(guess, 'without the code nobody learns that').rejects.toMatchObject({ code: 20102 })
  await expect(bind(one, second), 'without a token').rejects.toMatchObject({ code: 403 })
  await bind(other, third, '')

  await one.call('systemSendSms', { mobile: third, type: '2', len: 4 })
  expect(codeFor(first), 'it goes to the bound number, whatever is asked for').toMatch(/^\d{4}$/)
  const { token } = await one.call('checkBindPhoneCode', { code: codeFor(first) })
  await expect(bind(other, second, token), 'the token of somebody else').rejects.toMatchObject({ code: 403 })
  await one.call('systemSendSms', { mobile: second, type: '5', len: 4 })
  const code = codeFor(second)
  const wrong = code === '0000' ? '1111' : '0000'
  const change = (typed: string) => one.call('changeBindPhone', { token, mobile: second, code: typed })
  await expect(change(wrong)).rejects.toMatchObject({ code: 20102 })
  await change(code)
  expect((await one.call('getUserInfo')).phone).toBe(second)
  await expect(bind(one, first, token), 'the token is spent').rejects.toMatchObject({ code: 403 })
})
