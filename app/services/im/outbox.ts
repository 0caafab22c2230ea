import { type Infer, bool, int, num, record, str } from '@contract/codec'
import { MessageKind } from '@contract/codes'
import type { ImMessage } from '@contract/relay'
import { makeAutoObservable, observableRef } from 'mobx'
import type { SendMsgWayEnum } from '@/core/enums'
import { KeptRecords } from '@/core/keptRecords'
import { randomName } from '@/platform/im/connection'
import { Drafts } from '../chat/drafts'
import { deliver } from './deliver'
import { ifRefusedLater } from './lateRefusals'

/** Milliseconds after which a text that is still being sent is shown in the chat. */
const SLOW = 500
/** Milliseconds for which an accepted text is kept, since the server may still refuse it. */
const UNSURE = 5000

const KeptText = record({
  peer: int,
  text: str,
  data: str, // the whole message, as the JSON text of an `IMMsgData`
  way: str,
  isTyped: bool, // false for prepared sentences: if refused, these are not given back to the user
  time: num,
})
type KeptText = Infer<typeof KeptText>

/** Puts a refused text back where the user writes. Resolves when it is there. */
type TakeBack = (text: string) => Promise<void> | void

export interface OutgoingText {
  id: string
  peer: number
  text: string
}

/**
 * The texts that have no answer yet, or that the server may still refuse. They are kept on the device, so that they can
 * be sent again after a reload. The relay recognises a repeat by the text's id, and delivers each text once.
 */
class OutboxStore {
  /** The texts that have been waiting for longer than `SLOW`, in the order of sending. */
  slow: OutgoingText[] = []
  readonly #kept = new KeptRecords('text', KeptText)
  /** Grows with each `start` and `stop`. Answers to texts that were sent before are then ignored. */
  #round = 0

  constructor() {
    makeAutoObservable(this, { slow: observableRef }, { autoBind: true })
  }

  slowTo(peer: number): OutgoingText[] {
    return this.slow.filter((text) => text.peer === peer)
  }

  /**
   * Sends a text. If it is refused, the user is told why, and a typed text is put back into the field of the chat, or
   * given to `takeBack`. Null if the text was refused, or if `stop` ran before the answer came.
   */
  send(text: Omit<KeptText, 'time'>, takeBack?: TakeBack): Promise<ImMessage | null> {
    const id = randomName()
    const kept = { ...text, time: Date.now() }
    this.#kept.set(id, kept)
    return this.#deliver(id, kept, takeBack)
  }

  /** Sends the stored texts again, also those from before a reload. Runs when the message service is switched on. */
  start(): void {
    this.stop()
    const texts = this.#kept.entries().sort(([, one], [, other]) => one.time - other.time)
    for (const [id, text] of texts) void this.#deliver(id, text)
  }

  /** Stops waiting for answers. Unanswered texts stay stored for the next `start`, unless the user logs out. */
  stop(): void {
    this.#round++
    this.slow = []
  }

  async #deliver(
    id: string,
    text: KeptText,
    takeBack: TakeBack = (refused) => Drafts.add(text.peer, refused),
  ): Promise<ImMessage | null> {
    const round = this.#round
    const timer = setTimeout(() => round === this.#round && this.#show(id, text), SLOW)
    const outgoing = { ...text, kind: MessageKind.TEXT, way: text.way as SendMsgWayEnum }
    const message = await deliver(outgoing, id)
    clearTimeout(timer)
    if (round !== this.#round) return null
    this.slow = this.slow.filter((other) => other.id !== id)
    const refuse = async () => {
      if (text.isTyped) await takeBack(text.text)
      this.#kept.delete(id)
    }
    if (!message) {
      // If the record is gone, another window has got the refusal first, and has given the text back.
      if (this.#kept.get(id)) void refuse()
    } else {
      ifRefusedLater(message, refuse)
      // The text is kept for some seconds more: after a reload it is sent again, and the answer shows a late refusal.
      setTimeout(() => round === this.#round && this.#kept.delete(id), UNSURE)
    }
    return message
  }

  #show(id: string, { peer, text }: KeptText): void {
    this.slow = [...this.slow, { id, peer, text }]
  }
}

export const Outbox = new OutboxStore()
