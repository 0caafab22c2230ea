import type { UserSimpleListItem } from '@contract/records/discovery'
import { type Account, hidesCharm, hidesGifts, hidesGuards, isMember } from '../account'
import type { MemberContext } from '../api/handlers'
import { levelOf } from '../levels'
import { dateTimeText } from '../time'
import type { Guards } from './guards'

const HIDDEN = -1

/** The charm level of a user. Others get -1 if the user hides it. */
export const charmLevel = (viewer: Account, user: Account): number =>
  user !== viewer && hidesCharm(user) ? HIDDEN : levelOf(user.charm)

/** The user with this id as a row of a list, as `me` sees it. */
export function row({ world, me }: MemberContext, id: number): UserSimpleListItem {
  const user = world.accounts.get(id)!
  const { avatar, nickname, birthday, sex, real_person_auth, real_name_auth, avatar_frame } = user
  return {
    id,
    avatar,
    nickname,
    birthday,
    sex,
    real_person_auth,
    real_name_auth,
    avatar_frame,
    charm_level: charmLevel(me, user),
    wealth_level: levelOf(user.wealth),
    chat_up: world.greetings.has(me.id, id) ? 1 : 0,
    exp: world.intimacy.of(me.id, id),
    last_time: null,
    follow: world.follows.has(me.id, id) ? 1 : 0,
    coin: null,
    select: user.select,
    group_flg: user.group_flg,
    member_flg: isMember(user, world.now()) ? 1 : 0,
  }
}

/** Rows of guards, or of guarded people: `exp` is the guard's value, `last_time` is when the guard became one. */
export const guardRows = (context: MemberContext, guards: ReturnType<Guards['of']>): UserSimpleListItem[] =>
  guards.map(([id, { value, since }]) => ({
    ...row(context, id),
    exp: value,
    last_time: dateTimeText(since),
  }))

/** The guards of a user. Others get none if the user hides them. */
export const guardsOf = (context: MemberContext, user: Account): UserSimpleListItem[] =>
  user !== context.me && hidesGuards(user) ? [] : guardRows(context, context.world.guards.of(user.id))

/** The ids of the gifts that a user has received, with the number of each. Others get none if the user hides them. */
export const wallOf = ({ world, me }: MemberContext, user: Account): Map<number, number> =>
  new Map(user !== me && hidesGifts(user) ? [] : world.gifts.receivedBy(user.id))
