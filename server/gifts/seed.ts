import { chance } from '../people/random'
import { DAY } from '../time'
import type { World } from '../world'
import { BLIND_BOX, giftOf, gifts, ORDINARY, prizesOf } from './catalogue'

/** Gives a seeded person some gifts, mostly cheap ones, and a lucky draw from a blind box. */
export function seedGifts(world: World, userId: number, index: number): void {
  for (const { id, price } of gifts.filter(({ gift_type }) => gift_type === ORDINARY)) {
    const share = chance(index, 100 + id)
    if (share < 2 / Math.sqrt(price + 4)) world.gifts.note(userId, id, 1 + Math.floor((share * 900) / price))
  }
  const boxes = gifts.filter(({ gift_type }) => gift_type === BLIND_BOX)
  const box = boxes[index % boxes.length]!
  const lucky = prizesOf(box.id).filter(({ level }) => level === 2)
  const prize = giftOf(lucky[Math.floor(chance(index, 99) ** 0.6 * lucky.length)]!.gift_id)!
  const time = world.now() - (index + 1) * (DAY / 24)
  world.gifts.draws.unshift({ id: -1 - index, box, prize, to: userId, time })
}
