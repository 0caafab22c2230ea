import type { EmojiPackData } from '@contract/records/chat'
import { makeAutoObservable, observableRef } from 'mobx'
import { Net } from '../net'

/** The sticker packs of the emoji panel. */
class StickerStore {
  stickerPacks: EmojiPackData[] = []

  constructor() {
    makeAutoObservable(this, { stickerPacks: observableRef }, { autoBind: true })
  }

  /** Fetches the packs where none are held. */
  async load(): Promise<void> {
    if (this.stickerPacks.length === 0) this.stickerPacks = (await Net.chatEmoji()).list
  }

  /** The address of a sticker; empty when no pack holds it. */
  getEmojiPathById(id: number): string {
    return this.stickerPacks.flatMap(({ list }) => list).find((sticker) => sticker.id === id)?.icon ?? ''
  }
}

export const Stickers = new StickerStore()
