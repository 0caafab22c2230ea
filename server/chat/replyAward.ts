import { AwardKind, FEMALE, MALE } from '@contract/codes'
import type { Account } from '../account'
import { MINUTE, SECOND } from '../time'
import { awardNames, grant } from '../wallet/awards'
import type { World } from '../world'

const CARDS = { type: AwardKind.CHAT_CARD, num: 2 }

const TIME = 10 * MINUTE

/** Promises a man chat cards (free messages) for a quick answer, if this woman greets him for the first time. */
export function promiseReply(world: World, woman: Account, man: Account): void {
  if (!world.tasks.offersAwards || woman.sex !== FEMALE || man.sex !== MALE) return
  if (!world.given.take(man, `answer to ${world.given.nameOf(woman)}`)) return
  world.signal(man.id, 'male_reply_active_signal', {
    female_user_id: woman.id,
    expire_time: Math.floor((world.now() + TIME) / SECOND),
    type: 1,
    title: null,
    award: null,
  })
}

/** Gives a man the promised chat cards (free messages), if his answer to this woman is in time. */
export function payReply(world: World, man: Account, woman: Account): void {
  const until = world.replyAwards.get(`${man.id}_${woman.id}`) ?? 0
  if (until * SECOND < world.now()) return
  grant(world, man, CARDS, '回复奖励')
  // This signal also ends the promise.
  world.signal(man.id, 'male_reply_active_signal', {
    female_user_id: woman.id,
    expire_time: null,
    type: 2,
    title: `及时回复${woman.nickname}`,
    award: [{ num: CARDS.num, name: awardNames[CARDS.type] }],
  })
  world.tellBalance(man.id)
}
