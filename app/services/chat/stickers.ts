import { Held } from '@/core/held'
import { Net } from '../net'

const packs = new Held(async () => (await Net.chatEmoji()).list)

/** The sticker packs of the emoji panel. */
export const Stickers = {
  packs,

  /** The address of a sticker; empty when no pack holds it. */
  getEmojiPathById: (id: number): string =>
    packs.value?.flatMap(({ list }) => list).find((sticker) => sticker.id === id)?.icon ?? '',
}
