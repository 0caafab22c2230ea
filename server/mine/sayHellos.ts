import { AwardKind, FEMALE, GreetingStatus, MessageKind, RefusalCode } from '@contract/codes'
import { LONGEST_GREETING, MOST_GREETINGS, OWN_VOICE } from '@contract/limits'
import type { UserMediaSayHelloItem } from '@contract/records/media'
import { UploadKind } from '@contract/storage'
import { fits } from '@contract/text'
import type { Account } from '../account'
import type { MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { deleteUnused } from '../media/unused'
import { GREETINGS } from '../people/lines'
import { oneOf, sample } from '../people/random'
import { isPiledUp } from '../text'
import { present } from '../wallet/awards'
import type { World } from '../world'

/** A greeting that a user has prepared. */
export interface SayHello extends UserMediaSayHelloItem {
  type: number
  review: number
}

/** `type` of a prepared greeting. */
export const GreetingType = { VOICE: 1, TEXT: 2, PICTURE: 3 } as const

const { APPROVED, REVIEWING, REFUSED } = GreetingStatus
const { VOICE, TEXT, PICTURE } = GreetingType

/**
 * By type: how many greetings a user can have (`most`), the field of the account with the id of the default greeting
 * (`chosen`), and the kind of message that is sent.
 */
const kinds: Record<
  number,
  { name: string; most: number; chosen: 'say_hello_1' | 'say_hello_2' | 'say_hello_3'; message: number }
> = {
  [VOICE]: {
    name: '语音招呼',
    most: MOST_GREETINGS.voice,
    chosen: 'say_hello_1',
    message: MessageKind.VOICE_GREETING,
  },
  [TEXT]: {
    name: '文字招呼',
    most: MOST_GREETINGS.text,
    chosen: 'say_hello_2',
    message: MessageKind.GREETING,
  },
  [PICTURE]: {
    name: '图片招呼',
    most: MOST_GREETINGS.picture,
    chosen: 'say_hello_3',
    message: MessageKind.PICTURE_GREETING,
  },
}

export const GREETING_KINDS = Object.values(kinds).map(({ message }) => message)

const ofType = (me: Account, type: number) => me.say_hellos.filter((greeting) => greeting.type === type)

/**
 * Chooses one of the user's approved greetings. If a type has a default, the others of this type are not sent. If no
 * greeting is approved, the server chooses a text, but a woman must have prepared at least one greeting.
 */
export function greetingOf(me: Account): { kind: number; content: string; attr?: object } {
  if (me.sex === FEMALE && me.say_hellos.length === 0)
    throw new Refusal(RefusalCode.NO_GREETING, '请先设置打招呼内容')
  const ready = Object.entries(kinds).flatMap(([type, { chosen }]) => {
    const approved = ofType(me, Number(type)).filter(({ status }) => status === APPROVED)
    const preferred = approved.filter(({ id }) => id === me[chosen])
    return preferred.length > 0 ? preferred : approved
  })
  const [greeting] = sample(ready, 1)
  if (!greeting) return { kind: MessageKind.GREETING, content: oneOf(GREETINGS) }
  const { type, content, resource: link, duration } = greeting
  const kind = kinds[type]!.message
  if (type === VOICE) return { kind, content: '[语音]', attr: { link, duration } }
  if (type === PICTURE) return { kind, content: '[图片]', attr: { link } }
  return { kind, content: content! }
}

/** Gives a user the coins that the page for picture greetings promises, for the first approved picture. */
function rewardPicture(world: World, user: Account): void {
  if (!world.tasks.offersAwards || !world.given.take(user, 'picture greeting')) return
  present(world, user, '图片招呼通过审核', [{ type: AwardKind.COINS, num: oneOf([5, 8, 10, 20]) }])
}

export const sayHellos = {
  sayHelloList: ({ me }, { type }) => ({ list: ofType(me, type) }),

  createSayHello({ world, me }, request) {
    const type = request.type ?? 0
    const [content, link, duration] = [request.content ?? '', request.link ?? '', request.duration ?? 0]
    const isOwn = (kind: string) => world.uploads.isFrom(me.id, link, UploadKind.OWN_MEDIA, kind)
    const isReady: Record<number, () => boolean> = {
      [VOICE]: () => isOwn('audio') && duration >= OWN_VOICE.shortest && duration <= OWN_VOICE.longest,
      [TEXT]: () => content.trim() !== '' && fits(content, LONGEST_GREETING) && !isPiledUp(content),
      [PICTURE]: () => isOwn('image'),
    }
    if (!isReady[type]?.()) throw new Refusal(400, '招呼内容不正确')
    const { name, most } = kinds[type]!
    const others = ofType(me, type)
    const held = type !== TEXT && others.find(({ resource }) => resource === link)
    if (held) return { id: held.id } // a repeat, whose first reply was lost
    if (others.length >= most) throw new Refusal(403, `${name}最多${most}条`)

    const greeting: SayHello = {
      id: world.messages.nextId(),
      type,
      ...(type === TEXT ? { resource: null, content } : { resource: link, content: null }),
      duration,
      reason: null,
      status: REVIEWING,
      review: world.reviews.add({
        kind: name,
        user: me,
        text: content,
        files: type === TEXT ? [] : [link],
        decide(isApproved, reason) {
          Object.assign(greeting, { status: isApproved ? APPROVED : REFUSED, reason })
          world.signal(me.id, 'user_change_signal', { type: 2 + type }) // 3 voice, 4 text, 5 picture greetings
          if (isApproved && type === PICTURE) rewardPicture(world, me)
        },
      }),
    }
    me.say_hellos.unshift(greeting)
    return { id: greeting.id }
  },

  setDefaultSayHi({ me }, { id, type }) {
    const greeting = ofType(me, type).find((other) => other.id === id)
    if (greeting?.status !== APPROVED) throw new Refusal(403, '审核通过后才能设为默认')
    me[kinds[type]!.chosen] = id
  },

  delSayHello({ world, me }, { id }) {
    const greeting = me.say_hellos.find((other) => other.id === id)
    if (!greeting) return // already deleted: may be a repeat after a lost reply
    world.reviews.withdraw(greeting.review)
    me.say_hellos = me.say_hellos.filter((other) => other !== greeting)
    const { chosen } = kinds[greeting.type]!
    if (me[chosen] === id) me[chosen] = 0
    if (greeting.resource) deleteUnused(world, me, [greeting.resource])
  },
} satisfies MemberHandlers
