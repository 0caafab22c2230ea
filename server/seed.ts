import { wornBy } from './items'
import { logo, pictureOf, videoOf, voiceAddress } from './files'
import { chance } from './people/random'
import { seedPerson } from './people/profiles'
import { valueOf } from './levels'
import { DAY, dateTimeText } from './time'
import type { World } from './world'

/** Where the videos of people were taken: their album ends before it. */
const VIDEO_SCENE = 13
const VIDEO_SIZE = '0.56'

/** Adds people who were here before anyone signed up. */
export function addPeople(world: World, count: number): void {
  for (let added = 0; added < count; added++) addPerson(world, world.seeded++)
}

function addPerson(world: World, index: number): void {
  const person = seedPerson(index)
  const now = world.now()
  const days = person.newUser ? 6 * chance(index, 1) : 10 + 400 * chance(index, 1)
  const account = world.addAccount({
    nickname: person.nickname,
    sex: person.sex,
    birthday: person.birthday,
    city: person.city,
    // The profile counts from 1, the wire from 0, where the first entry means "not set".
    height: person.height - 1,
    weight: person.weight - 1,
    constellation: person.constellation,
    work: person.work,
    education: person.education,
    income: person.income,
    live: person.live,
    emotional_state: person.emotionalState,
    tag: person.tags.join(','),
    intro: person.introduction,
    real_person_auth: person.realPerson ? 2 : 0,
    real_name_auth: person.realName ? 2 : 0,
    vp_expire: person.member ? dateTimeText(now + 30 * DAY) : '',
    charm: valueOf(person.charmLevel),
    wealth: valueOf(person.wealthLevel),
    vidp: person.videoPrice,
    voip: person.voicePrice,
    chatp: person.chatPrice,
    always_online: person.online,
    ...wornBy(index),
    new_flg: false,
    registered: now - days * DAY,
    seen: now - 3 * DAY * chance(index, 2),
  })
  account.avatar = account.original_avatar = pictureOf(account.id, 0)
  const media = (category: number, resource: string, cover_resource: unknown) => ({
    id: account.id * 100 + account.media.length,
    category,
    resource,
    cover_resource,
    status: 2,
    reason: null,
  })
  for (let scene = 1; scene <= person.albumSize; scene++)
    account.media.push(media(1, pictureOf(account.id, scene), ''))
  const video = videoOf(account.id)
  if (video) account.media.push({ ...media(2, video, pictureOf(account.id, VIDEO_SCENE)), size: VIDEO_SIZE })
  if (person.voice) account.media.push(media(3, voiceAddress(person.voice), person.voiceDuration))
}

export function addOfficialAccount(world: World): void {
  world.addAccount({
    nickname: 'Kivora小助手',
    sex: 3,
    avatar: logo,
    original_avatar: logo,
    group_flg: 3,
    intro: '有问题随时找我',
    real_person_auth: 2,
    real_name_auth: 2,
    always_online: true,
    new_flg: false,
  })
}
