import { FEMALE, MALE, PASSED, RefusalCode } from '@contract/codes'
import type { Account } from '../account'
import type { MemberHandlers } from '../api/handlers'
import { pageOf, personAt } from '../api/lookup'
import { Refusal } from '../api/refusal'
import { typeOf } from '../call/handlers'
import { row } from '../relations/shown'
import { dateTimeText } from '../time'
import type { World } from '../world'
import { MATCH_PRICES } from './prices'

const ROWS = 15

function checkSex(me: Account, sex: number): void {
  if (me.sex !== sex) throw new Refusal(403, '暂时无法匹配')
}

/** Refuses everybody but women with a passed name check, who may talk to strangers. */
function checkWoman(me: Account): void {
  checkSex(me, FEMALE)
  if (me.real_name_auth !== PASSED) throw new Refusal(RefusalCode.NO_NAME_CHECK, '请先完成实名认证')
}

const records = (world: World, me: Account) =>
  world.flips.past(me).map(({ other, time }) => ({
    ...other,
    select: other.select ?? 0,
    create_time: dateTimeText(time),
    exp: Math.floor(world.intimacy.of(me.id, other.id)),
    chat_up: world.greetings.has(me.id, other.id) ? 1 : 0,
  }))

export const matching = {
  /** The man has opened the page for matches. Women are told of him only after `grabMatch`. */
  grabMaleWait({ me }, { type }) {
    checkSex(me, MALE)
    typeOf(type)
  },

  grabMatch({ world, me }, { type }) {
    checkSex(me, MALE)
    world.rings.check(me.id, world.now())
    world.matches.match(me, typeOf(type))
  },

  grabFemaleWait({ world, me }, { type }) {
    checkWoman(me)
    world.rings.check(me.id, world.now())
    world.matches.wait(me, typeOf(type))
  },

  grabHeart: ({ world, me }, { type }) => world.matches.keepAlive(me, typeOf(type)),
  grabClose: ({ world, me }, { type }) => world.matches.close(me, typeOf(type)),

  grabAnswer({ world, me }, { type, to_user_id }) {
    checkWoman(me)
    return world.matches.answer(me, personAt(world, me, to_user_id), typeOf(type))
  },

  grabList(context, { type, page }) {
    const { world, me } = context
    const coin = MATCH_PRICES[typeOf(type)]
    const men = me.sex === FEMALE ? world.matches.menFor(me, typeOf(type)) : []
    return { list: pageOf(men, page, ROWS).map(({ id }) => ({ ...row(context, id), coin })) }
  },

  videoFlipCall({ world, me }, { to_user_ids }) {
    checkSex(me, MALE)
    world.rings.check(me.id, world.now())
    world.flips.call(me, to_user_ids.split(',').map(Number))
  },

  videoFlipHeartBeat: ({ world, me }) => world.flips.keepAlive(me),
  closeVideoFlip: ({ world, me }) => world.flips.leave(me),

  videoFlipAnswer({ world, me }, { to_user_id }) {
    checkWoman(me)
    return world.flips.answer(me, personAt(world, me, Number(to_user_id)))
  },

  videoFlipMaleHistory: ({ world, me }) => ({ list: records(world, me) }),
  videoFlipFemaleHistory: ({ world, me }, { page }) => ({ list: pageOf(records(world, me), page, ROWS) }),

  /** The user has closed the popup with the suggested people of the day. */
  closeWiringPopup() {},
} satisfies MemberHandlers
