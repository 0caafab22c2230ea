import { MALE, MediaCategory, OFF, ON } from '@contract/codes'
import type { RecommendItem } from '@contract/records/discovery'
import { type Account, cityOf, isInStealth, isMember, isNew, isOfficial, shownMediaOf } from '../account'
import { pageOf, personAt } from '../api/lookup'
import { levelOf } from '../levels'
import { age, dateTimeText } from '../time'
import { pricesFor } from '../vip/membership'
import type { World } from '../world'
import type { MemberContext, MemberHandlers, OpenHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { GUARD_LIMIT } from '../relations/guards'
import { recentPictures } from '../feed/shown'
import { charmLevel, guardsOf, wallOf } from '../relations/shown'
import { distance, readPlace } from './places'

/** The app takes a shorter page for the last one. */
const CARDS = 10
const ROWS = 15
const HITS = 50

const NEW_USERS = 1
const ONLINE = 3

/** The age filter, by its code. */
const AGES: [from: number, to: number][] = [
  [0, 200],
  [0, 200],
  [18, 30],
  [31, 37],
  [38, 45],
  [46, 55],
  [56, 200],
]

/** A mixed order that stays the same from page to page. */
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

/** Whoever may be recommended, in an age range. */
function listed(world: World, birth: number): Account[] {
  const [from, to] = AGES[birth] ?? AGES[0]!
  return [...world.accounts.values()].filter((account) => {
    const years = age(account.birthday, world.now())
    const isOpen = !account.new_flg && !isOfficial(account) && !isInStealth(account)
    return isOpen && years >= from && years <= to
  })
}

/** Those of them who suit a user. */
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
      account.place && account.hide_city !== 1 ? { account, distance: distance(here, account.place) } : [],
    )
    others.sort((a, b) => a.distance - b.distance)
    return {
      list: pageOf(others, page, CARDS).map(({ account, distance }) => ({
        ...card(context.world, account, context.me),
        distance: `${distance}km`,
      })),
    }
  },

  recentVisit({ world, me }, { page }) {
    if (page === 1) me.unread.visit = 0
    const visits = [...(world.visits.get(me.id) ?? [])].sort(([, a], [, b]) => b.last - a.last)
    return {
      list: pageOf(visits, page, ROWS).map(([id, { times, last }]) => {
        const visitor = world.accounts.get(id)!
        return {
          ...visitor,
          look_time: dateTimeText(last),
          charm_level: charmLevel(me, visitor),
          wealth_level: levelOf(visitor.wealth),
          num: times,
          member_flg: isMember(visitor, world.now()) ? 1 : 0,
          visit: world.visits.get(id)?.has(me.id) ? 1 : 0,
        }
      }),
    }
  },

  searchUser({ world, me }, { code }) {
    const text = code.trim()
    const hits = [...world.accounts.values()].filter(
      (account) =>
        !account.new_flg &&
        account.id !== me.id &&
        !world.areApart(me, account) &&
        (account.show_number === text || account.phone === text || account.nickname.includes(text)),
    )
    const list = text ? hits.slice(0, HITS) : []
    return { last_id: 0, list: list.map((account) => ({ ...account, select: account.select ?? 0 })) }
  },

  toUserInfo(context, { to_user_id }) {
    const { world, me } = context
    const user = to_user_id === me.id ? me : personAt(world, me, to_user_id)
    if (user !== me && !isInStealth(me)) world.visit(me, user)
    const online = world.isOnlineFor(me, user)
    const isHidden = world.hidings.has(user.id, me.id)
    const guards = guardsOf(context, user)
    const guardValue = world.guards.valueOf(me.id, user.id)
    return {
      ...user,
      ...pricesFor(world, me, user),
      phone: user.phone || !user.wx_id ? 2 : 1, // only who came by WeChat may be without a number
      city: cityOf(user),
      remark: world.remarks.get(`${me.id}_${user.id}`) ?? '',
      stealth: world.hidings.has(me.id, user.id) ? 1 : 2,
      vp: isMember(user, world.now()) ? 1 : 0,
      wealth: { level: levelOf(user.wealth) },
      charm: { level: charmLevel(me, user) },
      media_information: {
        picture: shownMediaOf(user, MediaCategory.PICTURE),
        home_video: shownMediaOf(user, MediaCategory.HOME_VIDEO),
        voice: shownMediaOf(user, MediaCategory.VOICE),
      },
      follow: world.follows.has(me.id, user.id) ? 1 : 0,
      is_black: world.blocks.has(me.id, user.id) ? 1 : 0,
      say_hi: world.greetings.has(me.id, user.id) ? 1 : 0,
      is_mine: user === me ? 1 : 0,
      ta_guard_top: guards[0] ?? {},
      gift_wall: wallOf(context, user),
      guard_exp: guardValue,
      guard_need_exp: Math.max(0, GUARD_LIMIT - guardValue),
      hide_account: user.open_hide_level === OFF ? 1 : 0,
      hide_guardian: user.open_hide_guardian === ON ? 1 : 0,
      hide_gift: user.open_recv_gift_show === OFF ? 1 : 0,
      guard_show_type: 0,
      recent_dynamic: recentPictures(context, user),
      guard_rank: guards,
      online: online ? 1 : 0,
      recent_online: online ? '' : dateTimeText(isHidden ? user.registered : user.seen),
      new_user: isNew(user, world.now()) ? 1 : 0,
      member_flg: isMember(user, world.now()) ? 1 : 0,
    }
  },
} satisfies MemberHandlers
