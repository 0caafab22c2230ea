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

/** A text that is on its way for longer than this is shown meanwhile. */
const SLOW = 500
/** A text that was taken may still be refused for so long. */
const UNSURE = 5000

const KeptText = record({
  peer: int,
  text: str,
  data: str, // the JSON text of its envelope
  way: str,
  isTyped: bool, // not one of the prepared sentences: these are not given back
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
 * The texts on their way to the relay. They are kept on the device until it has answered, whatever becomes of the page
 * and the line; the relay knows them by their names, so that each counts once.
 */
class OutboxStore {
  /** What takes long, in the order of sending. */
  slow: OutgoingText[] = []
  readonly #kept = new KeptRecords('text', KeptText)
  /** Answers to what was sent before the last `start` or `stop` count for nothing. */
  #round = 0

  constructor() {
    makeAutoObservable(this, { slow: observableRef }, { autoBind: true })
  }

  slowTo(peer: number): OutgoingText[] {
    return this.slow.filter((text) => text.peer === peer)
  }

  /**
   * Null when the text was refused: the user has been told why. What he has typed then goes back to where he writes,
   * or to `takeBack`.
   */
  send(text: Omit<KeptText, 'time'>, takeBack?: TakeBack): Promise<ImMessage | null> {
    const id = randomName()
    const kept = { ...text, time: Date.now() }
    this.#kept.set(id, kept)
    return this.#deliver(id, kept, takeBack)
  }

  /** The connection begins: what an earlier page has left is sent again. */
  start(): void {
    this.stop()
    const texts = this.#kept.entries().sort(([, one], [, other]) => one.time - other.time)
    for (const [id, text] of texts) void this.#deliver(id, text)
  }

  /** The connection ends. What is on its way stays for the next one. */
  stop(): void {
    this.#round++
    this.slow = []
  }

  async #deliver(
    id: string,
    text: KeptText,
    takeBack: TakeBack = (refused) => Drafts.giveBack(text.peer, refused),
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
    if (!message) void refuse()
    else {
      ifRefusedLater(message, refuse)
      // A page that starts before then asks again what has become of it.
      setTimeout(() => round === this.#round && this.#kept.delete(id), UNSURE)
    }
    return message
  }

  #show(id: string, { peer, text }: KeptText): void {
    this.slow = [...this.slow, { id, peer, text }]
  }
}

export const Outbox = new OutboxStore()
