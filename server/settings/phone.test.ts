import { SmsPurpose } from '@contract/codes'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { WRONG_CODE } from '../login/smsCodes'
import { type RunningServer, startServer } from '../start'
import { TestClient } from '../testClient'

let server: RunningServer
beforeAll(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0 })
})
afterAll(() => server.close())

const codeFor = (mobile: string) => server.world.smsCodes.latest(mobile)!.code

/** A user who has signed in through WeChat. */
async function newcomer(wx_id: string): Promise<TestClient> {
  const client = new TestClient(server)
  const { id } = server.world.addAccount({ wx_id, new_flg: false })
  return Object.assign(client, { id, token: server.world.sessions.start(id).token })
}

test('a phone number belongs to one account, and changing it needs a code sent to the old number', async () => {
  const [first, second, third] = ['13800000011', '13800000012', '13800000013']
  const one = await newcomer('one')
  const other = await newcomer('other')
  const bind = async (client: TestClient, mobile: string, token: string | null = null) => {
    await client.call('systemSendSms', { mobile, type: SmsPurpose.NEW_PHONE, len: 4 })
    return client.call('changeBindPhone', { token, mobile, code: codeFor(mobile) })
  }
  await bind(one, first)
  await expect(bind(other, first)).rejects.toMatchObject({ message: '该手机号已绑定其他账号' })
  const guess = other.call('changeBindPhone', { token: null, mobile: first, code: '0000' })
  await expect(guess, 'a wrong code does not reveal that the number is taken').rejects.toMatchObject({
    code: WRONG_CODE,
  })
  await expect(bind(one, second), 'without a token from the old number').rejects.toMatchObject({ code: 403 })
  await bind(other, third, '')

  await one.call('systemSendSms', { mobile: third, type: SmsPurpose.OLD_PHONE, len: 4 })
  expect(codeFor(first), 'the code goes to the bound number, not to the requested one').toMatch(/^\d{4}$/)
  const { token } = await one.call('checkBindPhoneCode', { code: codeFor(first) })
  await expect(bind(other, second, token), "another user's token").rejects.toMatchObject({ code: 403 })
  await one.call('systemSendSms', { mobile: second, type: SmsPurpose.NEW_PHONE, len: 4 })
  const code = codeFor(second)
  const wrong = code === '0000' ? '1111' : '0000'
  const change = (typed: string) => one.call('changeBindPhone', { token, mobile: second, code: typed })
  await expect(change(wrong)).rejects.toMatchObject({ code: WRONG_CODE })
  await change(code)
  expect((await one.call('getUserInfo')).phone).toBe(second)
  await expect(bind(one, first, token), 'the token was already used').rejects.toMatchObject({ code: 403 })
})
