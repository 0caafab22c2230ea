import { FEMALE, MediaCategory, OFFICIAL, PASSED } from '@contract/codes'
import { type Account, isSeeded } from '../account'
import { coarse, type Place, placeOf } from '../home/places'
import { seedGifts } from '../gifts/seed'
import { wornBy } from '../mall/items'
import { filmOf, logo, pictureOf, videoOf, voiceAddress } from '../media/files'
import { chance, pick } from './random'
import { legalName } from './nicknames'
import { seedPerson } from './profiles'
import { GUARD_LIMIT } from '../relations/guards'
import { VOICES } from './voices'
import { DAY, dateTimeText } from '../time'
import type { World } from '../world'

/** The scene of the portrait in the videos on people's pages, and on their covers. Albums use lower numbers. */
const VIDEO_SCENE = 13
const { PICTURE, HOME_VIDEO, VOICE, COVER_VIDEO } = MediaCategory
const VIDEO_SIZE = '0.56'
const MOST_GUARDS = 24

/** Adds made-up people, each with a profile, pictures and gifts. */
export function addPeople(world: World, count: number): Account[] {
  const first = world.seeded
  const people = Array.from({ length: count }, () => addPerson(world, world.seeded++))
  for (const [index, person] of people.entries()) addGuards(world, person, first + index)
  return people
}

function addPerson(world: World, index: number): Account {
  const { profile, voice, albumSize, isNew, isMember } = seedPerson(index)
  const now = world.now()
  const days = isNew ? 6 * chance(index, 1) : 10 + 400 * chance(index, 1)
  const account = world.addAccount({
    ...profile,
    place: placeIn(profile.town!, index),
    ...wornBy(index),
    vp_expire: isMember ? dateTimeText(now + 30 * DAY) : '',
    new_flg: false,
    registered: now - days * DAY,
    seen: now - 3 * DAY * chance(index, 2),
  })
  account.avatar = account.original_avatar = pictureOf(account.id, 0)
  world.checks.noteLegalName(account, legalName(index))
  seedGifts(world, account.id, index)
  const media = (category: number, resource: string, cover_resource: unknown) => ({
    id: account.id * 100 + account.media.length,
    category,
    resource,
    cover_resource,
    status: PASSED,
    reason: null,
  })
  for (let scene = 1; scene <= albumSize; scene++)
    account.media.push(media(PICTURE, pictureOf(account.id, scene), ''))
  const video = videoOf(account.id)
  if (video)
    account.media.push({ ...media(HOME_VIDEO, video, pictureOf(account.id, VIDEO_SCENE)), size: VIDEO_SIZE })
  const film = filmOf(account.id)
  if (film) {
    account.media.push({ ...media(COVER_VIDEO, film.film, film.cover), size: VIDEO_SIZE })
    Object.assign(account, { always_online: true, real_person_auth: PASSED, real_name_auth: PASSED })
  }
  if (voice) account.media.push(media(VOICE, voiceAddress(voice), VOICES[voice]))
  return account
}

/** A place in the city, up to about fifteen kilometres from its middle. Null if the city is not known. */
function placeIn(city: string, index: number): Place | null {
  const middle = placeOf(city)
  const aside = (purpose: number) => (chance(index, purpose) - 0.5) * 0.2
  return middle && coarse({ longitude: middle.longitude + aside(3), latitude: middle.latitude + aside(4) })
}

/** Gives a person guards, as if others had already spent coins on the person, a few of them very many. */
function addGuards(world: World, person: Account, index: number): void {
  const others = [...world.accounts.values()].filter((other) => other.sex !== person.sex && isSeeded(other))
  const count = others.length && Math.floor(chance(index, 5) ** 2 * MOST_GUARDS)
  for (let place = 0; place < count; place++) {
    const guard = pick(others, index * MOST_GUARDS + place, 6)
    const value = Math.round(GUARD_LIMIT * (1 + 60 * chance(index * MOST_GUARDS + place, 7) ** 4))
    const since = Math.max(person.registered, guard.registered)
    world.guards.remember(guard.id, person.id, { value, since })
  }
}

export function addOfficialAccount(world: World): void {
  world.addAccount({
    nickname: 'Kivora小助手',
    sex: FEMALE,
    avatar: logo,
    original_avatar: logo,
    group_flg: OFFICIAL,
    intro: '有问题随时找我',
    real_person_auth: PASSED,
    real_name_auth: PASSED,
    always_online: true,
    new_flg: false,
  })
}
