import { MediaCategory, OFF, ON } from '@contract/codes'
import { MOST_CARDS } from '@contract/endpoint'
import { LONGEST_COMMON_WORD, LONGEST_REMARK } from '@contract/limits'
import { fits } from '@contract/text'
import { cityOf, isMember, isNew, shownMediaOf } from '../account'
import { unlocks } from './intimacy'
import { COMMON_WORDS, QUICK_TEXTS } from '../people/lines'
import { stickerPacks } from './stickers'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { personAt } from '../api/lookup'
import { Refusal } from '../api/refusal'
import { pricesFor } from '../vip/membership'

export const OWN = 1
export const OF_THE_SYSTEM = 2
const MOST_WORDS = 50

const item = (id: number, content: string, category: number) => ({
  id,
  content,
  type: category,
  category,
  extra_content: null,
})

/** The user's settings for the person with this id, as fields of a reply. */
const switches = ({ world, me }: MemberContext, id: number) => ({
  remark: world.remarks.get(`${me.id}_${id}`) ?? '',
  online_message_notice: world.watches.has(me.id, id) ? ON : OFF,
  stealth: world.hidings.has(me.id, id) ? ON : OFF,
})

export const chatSettings = {
  getChatDialogInfo: (context, { to_user_ids }) => {
    const { world, me } = context
    const ids = new Set(to_user_ids.split(',', MOST_CARDS).map(Number))
    const users = [...ids].map((id) => world.accounts.get(id)).filter((user) => user !== undefined)
    return users.map((user) => ({
      ...user,
      ...switches(context, user.id),
      create_time: '',
      member_flg: isMember(user, world.now()) ? 1 : 0,
      intimacy: world.intimacy.of(me.id, user.id),
      online: world.isOnlineFor(me, user) ? 1 : 0,
      new_flg: isNew(user, world.now()) ? 1 : 0,
      stranger_flg: world.greetings.has(user.id, me.id) ? 0 : 1,
      active_user_id: 0,
      status: user.is_gone ? 2 : 1,
      reply_award_expire_time: world.replyAwards.get(`${me.id}_${user.id}`) ?? null,
    }))
  },

  toChatUserInfo(context, { to_user_id }) {
    const { world, me } = context
    const user = personAt(world, me, to_user_id)
    const intimacy = world.intimacy.of(me.id, user.id)
    return {
      ...user,
      ...pricesFor(world, me, user),
      city: cityOf(user),
      active_user_id: 0,
      media_information: shownMediaOf(user, MediaCategory.PICTURE),
      intimacy: { m_exp: intimacy },
      follow: world.follows.has(me.id, user.id) ? 1 : 0,
      // Prices in the intimacy popup: 1 for the peer's own, 2 for those of each level.
      show_rule: user.open_cge === ON ? 1 : 2,
      is_black: world.blocks.has(me.id, user.id) ? 1 : 0,
      mutual_guard_top: world.guards.areAngels(me.id, user.id) ? 1 : 0,
      online: world.isOnlineFor(me, user) ? 1 : 0,
      is_try_chat: world.trials.isRunning(me.id, user.id, world.now()) ? 1 : 0,
      stealth: switches(context, user.id).stealth,
      device_type: 1,
    }
  },

  setRemark({ world, me }, { to_user_id, remark }) {
    const { id } = personAt(world, me, to_user_id)
    if (!fits(remark, LONGEST_REMARK)) throw new Refusal(400, '备注名太长了')
    world.remarks.set(`${me.id}_${id}`, remark.trim())
  },

  setOnlineNotice: (context, request) => choose(context, request, 'watches', unlocks.onlineNotice),
  setOpenHide: (context, request) => choose(context, request, 'hidings', unlocks.stealth),

  getCommonWord: ({ world, me }) => ({
    list: [
      ...(world.commonWords.get(me.id) ?? []).map(({ id, content }) => item(id, content, OWN)),
      ...COMMON_WORDS.map((content, index) => item(index + 1, content, OF_THE_SYSTEM)),
    ],
  }),

  addCommonWord({ world, me }, { content }) {
    const words = world.commonWords.get(me.id) ?? []
    if (!content.trim()) throw new Refusal(400, '请输入常用语')
    if (!fits(content, LONGEST_COMMON_WORD)) throw new Refusal(400, '常用语太长了')
    if (words.length >= MOST_WORDS) throw new Refusal(400, '常用语已达上限，请先删除一些')
    const id = COMMON_WORDS.length + world.messages.nextId()
    world.commonWords.set(me.id, [{ id, content }, ...words])
    return { id }
  },

  delCommonWord({ world, me }, { id }) {
    const words = world.commonWords.get(me.id) ?? []
    world.commonWords.set(
      me.id,
      words.filter((word) => word.id !== id),
    )
  },

  quickText: () => ({ list: QUICK_TEXTS.map((content, index) => ({ id: index + 1, content })) }),

  chatEmoji: () => ({ list: stickerPacks }),
} satisfies MemberHandlers

/** Turns on or off the online notice about a person, or hiding from a person. Turning off needs no intimacy. */
function choose(
  { world, me }: MemberContext,
  { to_user_id, type }: { to_user_id: number; type: number },
  what: 'watches' | 'hidings',
  needed: number,
): void {
  const user = personAt(world, me, to_user_id)
  if (type !== ON) return world[what].remove(me.id, user.id)
  world.intimacy.check(me, user, needed)
  world[what].add(me.id, user.id)
}
