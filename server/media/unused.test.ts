import { MessageKind, PASSED, PostKind } from '@contract/codes'
import { UploadKind } from '@contract/storage'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { USER } from '../help/handlers'
import { GreetingType } from '../mine/sayHellos'
import { AT_ONCE } from '../settings/deletion'
import { type RunningServer, startServer } from '../start'
import { couple, type TestClient } from '../testClient'

const { UNSEEN, CHAT, SQUARE, EVIDENCE, OWN_MEDIA } = UploadKind

let server: RunningServer
let man: TestClient
let woman: TestClient

beforeEach(async () => {
  server = await startServer({ port: 0, appDir: '.', people: 0 })
  ;[man, woman] = await couple(server)
  Object.assign(server.world.accounts.get(woman.id)!, { real_person_auth: PASSED, phone: '' })
})
afterEach(() => server.close())

const approveAll = () => {
  for (const { id, stays } of server.world.reviews.open) if (!stays) server.world.reviews.decide(id, true)
}
const isThere = (file: string) => server.world.uploads.forReview(file) !== null
const place = { location: '', longitude: '', latitude: '' }
const post = (type: number, resource: string[]) =>
  woman.call('dynamicRelease', { type, topic_id: 0, content: '今天的云', resource, ...place })

test('deleting an account deletes its files, except those in chats and in open reports', async () => {
  const files = {
    idCard: await woman.put(UNSEEN, 'image/jpeg'),
    avatar: await woman.put(UNSEEN, 'image/jpeg'),
    album: await woman.put(OWN_MEDIA, 'image/jpeg'),
    post: await woman.put(SQUARE, 'image/jpeg'),
    greeting: await woman.put(OWN_MEDIA, 'audio/webm'),
    film: await woman.put(SQUARE, 'video/mp4'),
    cover: await woman.put(SQUARE, 'image/jpeg'),
    picture: await woman.put(CHAT, 'image/jpeg'),
    proof: await woman.put(EVIDENCE, 'image/jpeg'),
  }
  const { idCard, picture, proof } = files
  const name = { real_name: '张小鹿', number: '11010119990307123X' }
  await woman.call('realNameIdentify_v', { ...name, front_pic: idCard, back_pic: idCard })
  await woman.call('setAvatar', { person_pic: files.avatar })
  await woman.call('addUserPic', { link: files.album })
  await woman.call('createSayHello', { type: GreetingType.VOICE, link: files.greeting, duration: 8 })
  await post(PostKind.PICTURES, [files.post])
  await post(PostKind.VIDEO, [files.film, files.cover, '0.56'])
  approveAll()
  server.world.intimacy.set(man.id, woman.id, 100)
  server.world.sending.deliver((await woman.call('accost', { id: man.id })).message!)
  await woman.call('sendMediaMsg', { to_user_id: man.id, message_type: MessageKind.PICTURE, link: picture })
  const complaint = { content: '骗钱', contact: '', contact_type: 0, type: 7, scene: USER }
  await woman.call('report', { ...complaint, to_user_id: man.id, pic: [proof] })

  await woman.call('logoff', { code: '', type: AT_ONCE })
  const left = () => Object.entries(files).flatMap(([name, file]) => (isThere(file) ? [name] : []))
  expect(left()).toEqual(['greeting', 'film', 'cover', 'picture', 'proof'])
  server.world.reviews.decide(server.world.reviews.open[0]!.id, true)
  expect(left()).toEqual(['greeting', 'film', 'cover', 'picture'])
})

test('deleting a picture frees storage, unless the user still shows it elsewhere', async () => {
  const [first, second] = [await woman.put(OWN_MEDIA, 'image/jpeg'), await woman.put(OWN_MEDIA, 'image/jpeg')]
  const inAlbum = [first, second].map((link) => woman.call('addUserPic', { link }))
  await woman.call('createSayHello', { type: GreetingType.PICTURE, link: second })
  server.world.uploads.ownRoom = first.length * 2
  const another = () => woman.put(OWN_MEDIA, 'image/jpeg').then(isThere)
  expect(await another()).toBe(false)
  for (const item of await Promise.all(inAlbum)) await woman.call('deleteMedia', { id: String(item.id) })
  expect([isThere(first), isThere(second), await another()]).toEqual([false, true, true])
})

test('revoking a picture message deletes the picture', async () => {
  server.world.intimacy.set(man.id, woman.id, 100)
  const link = await woman.put(CHAT, 'image/jpeg')
  await woman.call('sendMediaMsg', { to_user_id: man.id, message_type: MessageKind.PICTURE, link })
  const { accounts, messages } = server.world
  messages.revoke(accounts.get(woman.id)!, messages.writtenBy(woman.id)[0]!.msg_id)
  expect(isThere(link)).toBe(false)
})
