import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import { afterOtherWindow } from '@/core/otherWindow'
import { Conversations } from '../im/conversations'

/** By peer, while a chat with him is open. */
const texts = observable(new Map<number, string>())
/** The peers of the open chat views; one may be there twice. */
let views: number[] = []

/** By peer, what was given back last: it still begins his text unless he has changed that. */
const returned = new Map<number, string>()

/** What was refused stands before what has been written since, and in the order of sending. */
function joined(peer: number, refused: string, text: string): string {
  if (text === refused) return refused
  const before = returned.get(peer)
  const isThere = before !== undefined && (text === before || text.startsWith(`${before}\n`))
  const given = isThere ? `${before}\n${refused}` : refused
  const rest = isThere ? text.slice(before.length + 1) : text
  returned.set(peer, given)
  return rest === '' ? given : `${given}\n${rest}`
}

/** What the user is writing: one text for each peer, whatever page shows it, saved as the draft of the conversation. */
export const Drafts = {
  text: (peer: number): string => texts.get(peer) ?? '',

  write: (peer: number, text: string): void => void texts.set(peer, text),

  /** A chat view opens. Resolves when the draft is back in its place. */
  async open(peer: number): Promise<void> {
    views = [...views, peer]
    if (texts.has(peer)) return
    const draft = await Conversations.draftOf(peer)
    if (views.includes(peer) && !texts.has(peer)) texts.set(peer, draft)
  },

  /** The drafts that another window has left take the place of those that were held here. */
  async readAnew(): Promise<void> {
    const before = [...texts]
    if (before.length === 0) return
    await Conversations.fetch(before.map(([peer]) => peer))
    for (const [peer, text] of before)
      if (texts.get(peer) === text) texts.set(peer, Conversations.heldDraft(peer))
  },

  close(peer: number): void {
    Drafts.save(peer)
    const index = views.indexOf(peer)
    views = views.filter((_, other) => other !== index)
    if (!views.includes(peer)) texts.delete(peer)
  },

  save(peer: number): void {
    const text = texts.get(peer)?.trim()
    if (text !== undefined && text !== Conversations.heldDraft(peer))
      void Conversations.setConversationDraft(peer, text)
  },

  /** A text that was refused returns to where it was written. */
  giveBack(peer: number, text: string): void {
    if (!texts.has(peer))
      return void Conversations.setConversationDraft(peer, joined(peer, text, Conversations.heldDraft(peer)))
    texts.set(peer, joined(peer, text, Drafts.text(peer)))
    Drafts.save(peer)
  },
}

afterOtherWindow(() => void Drafts.readAnew())

atLogout(() => {
  texts.clear()
  returned.clear()
  views = []
})
