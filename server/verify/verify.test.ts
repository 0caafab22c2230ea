import { Changed, FEMALE, MediaCategory, PASSED, REFUSED, REVIEWING } from '@contract/codes'
import { UploadKind } from '@contract/storage'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { encrypt } from '../api/wire'
import { FILES_ROOT } from '../media/files'
import { type RunningServer, startServer } from '../start'
import { DONE } from '../tasks/tasks'
import { codeOf, TestClient } from '../testClient'
import { ALIVE, NOT_ALIVE } from './handlers'

const { UNSEEN, OWN_MEDIA } = UploadKind
const { COVER_VIDEO, HOME_VIDEO } = MediaCategory
/** `type` of an attempt at the person check. */
const PERSON_CHECK = 1
const PERSON = { real_name: '张小鹿', number: '11010119990307123X' }

let server: RunningServer
let woman: TestClient

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.' })
  woman = new TestClient(server)
  await woman.signUp('13800000001', '小鹿', FEMALE)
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
/** Returns the number that the vendor of the live check gives this user for a passed check. */
const liveNumber = async (user: number) => {
  const headers = { 'Content-Type': 'application/json' }
  const body = JSON.stringify({ user })
  const reply = await fetch(`${woman.base}/h5/live_check`, { method: 'POST', headers, body })
  return ((await reply.json()) as { number: string }).number
}
const confirm = async (certify_id: string) => (await woman.call('faceVerify', { certify_id })).status

test('the person check needs an avatar and a selfie, and the user is told the result', async () => {
  const signal = vi.spyOn(server.world, 'signal')
  const selfie = await photo()
  expect(await codeOf(handInSelfie(selfie)), 'she still has the default avatar').toBe(400)
  await woman.call('setAvatar', { person_pic: await photo() })
  decide(true)
  expect(isServed(selfie)).toBe(false)
  await handInSelfie(selfie)
  expect(isServed(selfie)).toBe(true)
  expect(await status()).toEqual([REVIEWING, 0, 0])
  expect(await codeOf(woman.call('verifyTimeCheck', { type: PERSON_CHECK })), 'under review').toBe(403)
  decide(false)
  expect((await woman.call('getUserIdentify')).real_person).toMatchObject({
    status: REFUSED,
    reason: '看不清',
    resource: selfie,
  })
  const data = { real_person_auth: REFUSED }
  expect(signal).toHaveBeenCalledWith(woman.id, 'user_change_signal', { type: Changed.PROFILE, data })
  expect(signal.mock.calls.some((call) => JSON.stringify(call).includes('看不清'))).toBe(true)

  for (let attempt = 2; attempt <= 5; attempt++) {
    await handInSelfie(await photo())
    decide(false)
  }
  expect(await codeOf(woman.call('verifyTimeCheck', { type: PERSON_CHECK })), 'no attempts left today').toBe(
    403,
  )
  server.world.tasks.days.moveOn()
  await handInSelfie(await photo())
  decide(true)
  const { once } = await woman.call('taskList')
  expect(once.find(({ event_code }) => event_code === 'real_certification')).toMatchObject({ status: DONE })
})

test('a reviewer sees the selfie together with all avatars that must show the same face', async () => {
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

test('a user can take a check only after passing those before it', async () => {
  const steps = [
    { hand: handInCard, state: {} },
    { hand: () => handInVideo(COVER_VIDEO), state: { real_person_auth: PASSED } },
    { hand: () => handInVideo(HOME_VIDEO), state: { real_person_auth: REVIEWING, real_name_auth: PASSED } },
  ]
  for (const { hand, state } of steps) {
    Object.assign(account(), { real_person_auth: 0, real_name_auth: 0 }, state)
    expect(await codeOf(hand()), JSON.stringify(state)).toBe(403)
  }
})

test('only reviewers see identity cards, and users see their own name and number masked', async () => {
  account().real_person_auth = PASSED
  const front_pic = await photo()
  await woman.call('realNameIdentify_v', { ...PERSON, front_pic, back_pic: await photo() })
  expect(isServed(front_pic)).toBe(false)
  const [waiting] = server.world.reviews.open
  expect(waiting).toMatchObject({ text: '张** 1101011999********' })
  expect((await woman.call('getUserIdentify')).real_name).toMatchObject({
    status: REVIEWING,
    real_name: '张**',
    number: '1101011999********',
  })
})

test('a live check counts only for its own user and for one attempt at the name check', async () => {
  account().real_person_auth = PASSED
  const handIn = async () =>
    woman.call('realNameIdentify', { ...PERSON, front_pic: '', back_pic: '', hold_pic: await photo() })
  expect(await codeOf(handIn())).toBe(403)
  expect(await confirm(await liveNumber(woman.id + 1)), "another user's live check").toBe(NOT_ALIVE)
  const number = await liveNumber(woman.id)
  expect([await confirm(number), await confirm(number)]).toEqual([ALIVE, NOT_ALIVE])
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
  for (const size of ['0', 'Infinity']) expect(await codeOf(handInVideo(COVER_VIDEO, size)), size).toBe(400)
  const first = await handInVideo(COVER_VIDEO)
  expect(await state()).toEqual([REVIEWING, 0])
  expect(await codeOf(handInVideo(COVER_VIDEO)), 'the first video is still under review').toBe(403)
  decide(true)
  expect(await state()).toEqual([PASSED, PASSED])
  await handInVideo(COVER_VIDEO)
  expect([await state(), shown()]).toEqual([[REVIEWING, PASSED], [first]])
  decide(false)
  expect([await state(), shown()]).toEqual([[REFUSED, PASSED], [first]])
  const third = await handInVideo(COVER_VIDEO)
  decide(true)
  expect([await state(), shown()]).toEqual([[PASSED, PASSED], [third]])
})

test('a user whose recorded promise is refused sees the reason and must record it again', async () => {
  Object.assign(account(), { real_person_auth: PASSED, real_name_auth: PASSED, need_follow_rule_video: 1 })
  const video = await woman.put(OWN_MEDIA, 'video/webm')
  await woman.call('readFollowRule', { person_pic: video })
  expect([account().follow_rule_video, isServed(video)]).toEqual([1, false])
  decide(false)
  expect(account().follow_rule_video).toBe(0)
  expect((await woman.call('getRealFollowRule')).last_record_reason).toBe('看不清')
})
