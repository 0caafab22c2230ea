import { FEMALE, OFFICIAL } from '@contract/codes'
import { wornBy } from '../mall/items'
import { logo, pictureOf, videoOf, voiceAddress } from '../media/files'
import { chance } from './random'
import { seedPerson } from './profiles'
import { VOICES } from './voices'
import { DAY, dateTimeText } from '../time'
import type { World } from '../world'

/** Where the videos of people were taken: their album ends before it. */
const VIDEO_SCENE = 13
const VIDEO_SIZE = '0.56'

/** Adds people who were here before anyone signed up. */
export function addPeople(world: World, count: number): void {
  for (let added = 0; added < count; added++) addPerson(world, world.seeded++)
}

function addPerson(world: World, index: number): void {
  const { profile, voice, albumSize, isNew, isMember } = seedPerson(index)
  const now = world.now()
  const days = isNew ? 6 * chance(index, 1) : 10 + 400 * chance(index, 1)
  const account = world.addAccount({
    ...profile,
    ...wornBy(index),
    vp_expire: isMember ? dateTimeText(now + 30 * DAY) : '',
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
  for (let scene = 1; scene <= albumSize; scene++)
    account.media.push(media(1, pictureOf(account.id, scene), ''))
  const video = videoOf(account.id)
  if (video) account.media.push({ ...media(2, video, pictureOf(account.id, VIDEO_SCENE)), size: VIDEO_SIZE })
  if (voice) account.media.push(media(3, voiceAddress(voice), VOICES[voice]))
}

export function addOfficialAccount(world: World): void {
  world.addAccount({
    nickname: 'Kivora小助手',
    sex: FEMALE,
    avatar: logo,
    original_avatar: logo,
    group_flg: OFFICIAL,
    intro: '有问题随时找我',
    real_person_auth: 2,
    real_name_auth: 2,
    always_online: true,
    new_flg: false,
  })
}
