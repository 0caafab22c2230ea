import { MediaCategory } from '@contract/codes'
import {
  cityOf,
  hidesCharm,
  hidesGifts,
  hidesGuards,
  isInStealth,
  isMember,
  isNew,
  shownMediaOf,
} from '../account'
import type { MemberHandlers } from '../api/handlers'
import { personAt } from '../api/lookup'
import { recentPictures } from '../feed/shown'
import { levelOf } from '../levels'
import { GUARD_LIMIT } from '../relations/guards'
import { charmLevel, guardsOf, wallOf } from '../relations/shown'
import { dateTimeText } from '../time'
import { pricesFor } from '../vip/membership'

export const personal = {
  toUserInfo(context, { to_user_id }) {
    const { world, me } = context
    const user = to_user_id === me.id ? me : personAt(world, me, to_user_id)
    if (user !== me && !isInStealth(me, world.now())) world.visit(me, user)
    const online = world.isOnlineFor(me, user)
    const isHidden = world.hidings.has(user.id, me.id)
    const guards = guardsOf(context, user)
    const guardValue = world.guards.valueOf(me.id, user.id)
    return {
      ...user,
      ...pricesFor(world, me, user),
      // 1 if no phone number is bound, 2 if one is. Seeded people have none, but are shown as if they had one.
      phone: user.phone || !user.wx_id ? 2 : 1,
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
      hide_account: hidesCharm(user) ? 1 : 0,
      hide_guardian: hidesGuards(user) ? 1 : 0,
      hide_gift: hidesGifts(user) ? 1 : 0,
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
