import { PASSED } from '@contract/codes'
import { UploadKind } from '@contract/storage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { encrypt } from '../api/wire'
import { FILES_ROOT } from '../media/files'
import { type RunningServer, startServer } from '../start'
import { codeOf, TestClient } from '../testClient'

const { UNSEEN, OWN_MEDIA } = UploadKind
const PERSON = { real_name: '张小鹿', number: '11010119990307123X' }

let server: RunningServer
let woman: TestClient

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.' })
  woman = new TestClient(server)
  await woman.signUp('13800000001', '小鹿', 3)
})
afterEach(() => server.close())

const account = () => server.world.accounts.get(woman.id)!
const photo = () => woman.put(UNSEEN, 'image/jpeg')
const status = async () => {
  const { real_person, real_name, cover_video } = await woman.call('getUserIdentify')
  return [real_person.status, real_name.status, cover_video.status]
}
const decide = (isApproved: boolean) =>
  server.world.reviews.decide(server.world.reviews.open[0]!.id, isApproved, '看不清')
const isServed = (address: string) => server.world.uploads.get(address.slice(FILES_ROOT.length)) !== null

const handInSelfie = (selfie: string) => woman.call('realPersonIdentify', { person_pic: encrypt(selfie) })
const handInCard = async () =>
  woman.call('realNameIdentify_v', { ...PERSON, front_pic: await photo(), back_pic: await photo() })
const handInVideo = async (category: number, size = '0.56') => {
  const [link, cover_link] = [
    await woman.put(OWN_MEDIA, 'video/mp4'),
    await woman.put(OWN_MEDIA, 'image/jpeg'),
  ]
  await woman.call('addUserVideo', { link, cover_link, category, size })
  return link
}
/** A number of the live check, as its vendor issues it. */
const liveNumber = async (user: number) => {
  const headers = { 'Content-Type': 'application/json' }
  const body = JSON.stringify({ user })
  const reply = await fetch(`${woman.base}/h5/live_check`, { method: 'POST', headers, body })
  return ((await reply.json()) as { number: string }).number
}
const confirm = async (certify_id: string) => (await woman.call('faceVerify', { certify_id })).status

test('a selfie needs an own avatar, is shown to its owner once handed in, and its verdict is told', async () => {
  const signal = vi.spyOn(server.world, 'signal')
  const selfie = await photo()
  expect(await codeOf(handInSelfie(selfie)), 'the default avatar').toBe(400)
  await woman.call('setAvatar', { person_pic: await photo() })
  decide(true)
  expect(isServed(selfie)).toBe(false)
  await handInSelfie(selfie)
  expect(isServed(selfie)).toBe(true)
  expect(await status()).toEqual([1, 0, 0])
  expect(await codeOf(woman.call('verifyTimeCheck', { type: 1 })), 'under review').toBe(403)
  decide(false)
  expect((await woman.call('getUserIdentify')).real_person).toMatchObject({
    status: 3,
    reason: '看不清',
    resource: selfie,
  })
  const data = { real_person_auth: 3 }
  expect(signal).toHaveBeenCalledWith(woman.id, 'user_change_signal', { type: 1, data })
  expect(signal.mock.calls.some((call) => JSON.stringify(call).includes('看不清'))).toBe(true)

  for (let attempt = 2; attempt <= 5; attempt++) {
    await handInSelfie(await photo())
    decide(false)
  }
  expect(await codeOf(woman.call('verifyTimeCheck', { type: 1 })), 'no more today').toBe(403)
  server.world.tasks.days.moveOn()
  await handInSelfie(await photo())
  decide(true)
  const { once } = await woman.call('taskList')
  expect(once.find(({ event_code }) => event_code === 'real_certification')).toMatchObject({ status: 2 })
})

test('whoever compares faces sees every avatar that may stand beside a passed check', async () => {
  const [first, second, third, selfie] = [await photo(), await photo(), await photo(), await photo()]
  await woman.call('setAvatar', { person_pic: first })
  decide(true)
  await woman.call('setAvatar', { person_pic: second })
  await handInSelfie(selfie)
  const compared = () => server.world.reviews.open.map(({ files }) => files)
  expect(compared()).toEqual([[second], [first, second, selfie]])
  await woman.call('setAvatar', { person_pic: third })
  expect(compared()).toEqual([
    [first, second, selfie],
    [third, selfie],
  ])
})

test('each check comes after those before it', async () => {
  const steps = [
    { hand: handInCard, state: {} },
    { hand: () => handInVideo(4), state: { real_person_auth: PASSED } },
    { hand: () => handInVideo(2), state: { real_person_auth: 1, real_name_auth: PASSED } },
  ]
  for (const { hand, state } of steps) {
    Object.assign(account(), { real_person_auth: 0, real_name_auth: 0 }, state)
    expect(await codeOf(hand()), JSON.stringify(state)).toBe(403)
  }
})

test('papers stay with the reviewer, and name and number come back masked', async () => {
  account().real_person_auth = PASSED
  const front_pic = await photo()
  await woman.call('realNameIdentify_v', { ...PERSON, front_pic, back_pic: await photo() })
  expect(isServed(front_pic)).toBe(false)
  const [waiting] = server.world.reviews.open
  expect(waiting).toMatchObject({ text: '张** 1101011999********' })
  expect((await woman.call('getUserIdentify')).real_name).toMatchObject({
    status: 1,
    real_name: '张**',
    number: '1101011999********',
  })
})

test('a live check counts once, for its user and one hand-in', async () => {
  account().real_person_auth = PASSED
  const handIn = async () =>
    woman.call('realNameIdentify', { ...PERSON, front_pic: '', back_pic: '', hold_pic: await photo() })
  expect(await codeOf(handIn())).toBe(403)
  expect(await confirm(await liveNumber(woman.id + 1)), "somebody else's").toBe(2)
  const number = await liveNumber(woman.id)
  expect([await confirm(number), await confirm(number)]).toEqual([1, 2])
  await handIn()
  decide(false)
  expect(await codeOf(handIn())).toBe(403)
})

test('others see the approved video until the next one is approved', async () => {
  Object.assign(account(), { real_person_auth: PASSED, real_name_auth: PASSED })
  const shown = () =>
    account()
      .media.filter((item) => item.status === PASSED)
      .map((item) => item.resource)
  const state = async () => {
    const { cover_video } = await woman.call('getUserIdentify')
    return [cover_video.status, cover_video.last_status]
  }
  for (const size of ['0', 'Infinity']) expect(await codeOf(handInVideo(4, size)), size).toBe(400)
  const first = await handInVideo(4)
  expect(await state()).toEqual([1, 0])
  expect(await codeOf(handInVideo(4)), 'one at a time').toBe(403)
  decide(true)
  expect(await state()).toEqual([2, 2])
  await handInVideo(4)
  expect([await state(), shown()]).toEqual([[1, 2], [first]])
  decide(false)
  expect([await state(), shown()]).toEqual([[3, 2], [first]])
  const third = await handInVideo(4)
  decide(true)
  expect([await state(), shown()]).toEqual([[2, 2], [third]])
})

test('a refused promise is asked for again, with the reason', async () => {
  Object.assign(account(), { real_person_auth: PASSED, real_name_auth: PASSED, need_follow_rule_video: 1 })
  const video = await woman.put(OWN_MEDIA, 'video/webm')
  await woman.call('readFollowRule', { person_pic: video })
  expect([account().follow_rule_video, isServed(video)]).toEqual([1, false])
  decide(false)
  expect(account().follow_rule_video).toBe(0)
  expect((await woman.call('getRealFollowRule')).last_record_reason).toBe('看不清')
})
