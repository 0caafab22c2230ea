import { str } from '@contract/codec'
import { observable, when } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { KeptRecords } from '@/core/keptRecords'
import { afterOtherWindow } from '@/core/otherWindow'
import { Conversations } from '../im/conversations'

/** By peer, while a chat with him is open. */
const texts = observable(new Map<number, string>())
/** The peers of the open chat views; one may be there twice. */
let views: number[] = []

/** The peers whose saved draft has yet to come. */
const awaited = new Set<number>()
/** What is written to them meanwhile. It joins the draft once that is there. */
const early = new KeptRecords('early_draft', str)

/** The peer to whom an input method is composing a word, and the text without it. Nothing may come into that. */
const composing = observable.box<{ peer: number; before: string } | null>(null)
const isComposing = (peer: number) => composing.get()?.peer === peer

/** By peer, the refused texts that were put back. They still begin the field unless the user has changed them. */
const returned = new Map<number, string>()

const lines = (...texts: string[]) => texts.filter((text) => text !== '').join('\n')

/** The text of the field with one more that was refused: after those that were put back before, and before all else. */
function joined(peer: number, refused: string, text: string): string {
  if (text === refused) return refused
  const before = returned.get(peer)
  const isThere = before !== undefined && (text === before || text.startsWith(`${before}\n`))
  const given = isThere ? lines(before, refused) : refused
  const rest = isThere ? text.slice(before.length + 1) : text
  returned.set(peer, given)
  return lines(given, rest)
}

/** Puts a text into the field, or into the conversation while no view of the chat is open. */
function place(peer: number, text: string): void {
  if (!texts.has(peer)) return void Conversations.setConversationDraft(peer, text)
  texts.set(peer, text)
  Drafts.save(peer)
}

/** False when the account has changed meanwhile. */
async function isComposed(peer: number): Promise<boolean> {
  const { session } = Global
  await when(() => !isComposing(peer))
  return session === Global.session
}

/** What the user is writing: one text for each peer, whatever page shows it, saved as the draft of the conversation. */
export const Drafts = {
  text: (peer: number): string => texts.get(peer) ?? '',

  /** The text without the word that is being composed. */
  settled: (peer: number): string => (isComposing(peer) ? composing.get()!.before : Drafts.text(peer)),

  write(peer: number, text: string, isUnfinished = false): void {
    composing.set(isUnfinished ? { peer, before: Drafts.settled(peer) } : null)
    texts.set(peer, text)
  },

  /** A chat view opens. Resolves when the draft is back in its place. */
  async open(peer: number): Promise<void> {
    views = [...views, peer]
    if (!texts.has(peer)) {
      awaited.add(peer)
      texts.set(peer, early.get(String(peer)) ?? '')
    }
    await Drafts.load(peer)
  },

  /** Fetches the saved draft where it has not come yet. */
  async load(peer: number): Promise<void> {
    if (!awaited.has(peer)) return
    const draft = await Conversations.draftOf(peer)
    // Another view may have been first.
    if (draft === null || !(await isComposed(peer)) || !awaited.delete(peer)) return
    const written = texts.get(peer) ?? early.get(String(peer)) ?? ''
    early.delete(String(peer))
    if (written !== '' || texts.has(peer)) place(peer, written === draft ? draft : lines(draft, written))
  },

  /** The drafts that another window has left take the place of those that were held here. */
  async readAnew(): Promise<void> {
    const before = [...texts]
    if (before.length === 0) return
    await Conversations.fetch(before.map(([peer]) => peer))
    for (const [peer, text] of before)
      if (texts.get(peer) === text && !awaited.has(peer)) texts.set(peer, Conversations.heldDraft(peer))
  },

  close(peer: number): void {
    Drafts.save(peer)
    const index = views.indexOf(peer)
    views = views.filter((_, other) => other !== index)
    if (views.includes(peer)) return
    texts.delete(peer)
    if (isComposing(peer)) composing.set(null)
  },

  save(peer: number): void {
    const text = texts.get(peer)?.trim()
    if (text === undefined) return
    if (awaited.has(peer)) early.set(String(peer), text)
    else if (text !== Conversations.heldDraft(peer)) void Conversations.setConversationDraft(peer, text)
  },

  /** A text that was refused returns to where it was written. */
  async giveBack(peer: number, text: string): Promise<void> {
    if (await isComposed(peer))
      place(peer, joined(peer, text, texts.get(peer) ?? Conversations.heldDraft(peer)))
  },

  /** There is nobody to write to any more. */
  drop(peer: number): void {
    awaited.delete(peer)
    early.delete(String(peer))
    if (texts.has(peer)) texts.set(peer, '')
  },
}

afterOtherWindow(() => void Drafts.readAnew())

atLogout(() => {
  for (const held of [texts, returned, awaited]) held.clear()
  views = []
})
