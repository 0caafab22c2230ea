import { MALE, MediaCategory } from '@contract/codes'
import type { RecommendItem } from '@contract/records/discovery'
import { type Account, cityOf, hidesTown, isMember, isNew, shownMediaOf } from '../account'
import type { MemberContext, MemberHandlers, OpenHandlers } from '../api/handlers'
import { pageOf } from '../api/lookup'
import { Refusal } from '../api/refusal'
import type { World } from '../world'
import { distance, readPlace } from './places'

/** How many people a page of a list has. The app expects the same number: a shorter page is the last one. */
const CARDS = 10

export const NEW_USERS = 1
export const ONLINE = 3

/** The age ranges of the filter, in years. Requests give the position in this list as `birth`. */
const AGES: [from: number, to: number][] = [
  [0, 200],
  [0, 200],
  [18, 30],
  [31, 37],
  [38, 45],
  [46, 55],
  [56, 200],
]

/**
 * Gives each account a number from 0 to 1 that looks random, but never changes for this viewer. Lists sorted by this
 * number keep their order from page to page.
 */
const mixed = (viewer: number) => (account: Account) =>
  (Math.imul(account.id ^ Math.imul(viewer + 1, 0x85ebca6b), 0x9e3779b1) >>> 0) / 2 ** 32

function card(world: World, account: Account, viewer?: Account): RecommendItem {
  const voice = shownMediaOf(account, MediaCategory.VOICE)[0]
  return {
    ...account,
    member_flg: isMember(account, world.now()) ? 1 : 0,
    select: account.select ?? 0,
    city: cityOf(account),
    online: (viewer ? world.isOnlineFor(viewer, account) : world.isOnline(account)) ? 1 : 0,
    new_user: isNew(account, world.now()) ? 1 : 0,
    picture_wall: shownMediaOf(account, MediaCategory.PICTURE).map((item) => item.resource),
    voice: voice?.resource ?? '',
    voice_duration: voice ? Number(voice.cover_resource) : 0,
    chat_up: viewer && world.greetings.has(viewer.id, account.id) ? 1 : 0,
  }
}

/** The people in an age range who may be recommended. */
function listed(world: World, birth: number): Account[] {
  const [from, to] = AGES[birth] ?? AGES[0]!
  const thisYear = new Date(world.now()).getFullYear()
  return world.everybody.filter((account) => {
    // By calendar years, as the app shows ages.
    const years = thisYear - Number(account.birthday.slice(0, 4))
    return world.isRecommended(account) && years >= from && years <= to
  })
}

/** The people who may be recommended to `me`: of the other sex, and neither side has blocked the other. */
const listedFor = ({ world, me }: MemberContext, birth: number) =>
  listed(world, birth).filter((account) => account.sex !== me.sex && !world.areApart(me, account))

export const visitorPeople = {
  touristRecommendList({ world }, { page, birth }) {
    const place = mixed(0)
    // Both sexes, women mostly first.
    const rank = (account: Account) => place(account) + (account.sex === MALE ? 0.6 : 0)
    const people = listed(world, birth).sort((a, b) => rank(a) - rank(b))
    return { list: pageOf(people, page, CARDS).map((account) => card(world, account)) }
  },
} satisfies OpenHandlers

export const people = {
  recommendList(context, { page, birth, type }) {
    const { world, me } = context
    const others = listedFor(context, birth)
    const place = mixed(me.id)
    const isOnline = (account: Account) => world.isOnlineFor(me, account)
    const rank = (account: Account) =>
      place(account) + (isOnline(account) ? 0 : 0.6) - (isMember(account, world.now()) ? 0.2 : 0)
    const chosen = type === ONLINE ? others.filter(isOnline) : others
    chosen.sort(type === NEW_USERS ? (a, b) => b.registered - a.registered : (a, b) => rank(a) - rank(b))
    return { list: pageOf(chosen, page, CARDS).map((account) => card(world, account, me)) }
  },

  nearList(context, { page, birth, longitude, latitude }) {
    const here = readPlace(longitude, latitude)
    if (!here) throw new Refusal(400, '暂无法定位,请稍后再试')
    const others = listedFor(context, birth).flatMap((account) =>
      account.place && !hidesTown(account) ? { account, distance: distance(here, account.place) } : [],
    )
    others.sort((a, b) => a.distance - b.distance)
    return {
      list: pageOf(others, page, CARDS).map(({ account, distance }) => ({
        ...card(context.world, account, context.me),
        distance: `${distance}km`,
      })),
    }
  },
} satisfies MemberHandlers
