import { str } from '@contract/codec'
import { observable, when } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { KeptRecords } from '@/core/keptRecords'
import { afterOtherWindow } from '@/core/otherWindow'
import { Conversations } from '../im/conversations'

/** The text in the field of each open chat, by peer. */
const texts = observable(new Map<number, string>())
/** The peers of the open chat views. Two views may show the same peer. */
let views: number[] = []

/** The peers whose saved draft is not loaded yet. */
const awaited = new Set<number>()
/** By peer, what the user has written before the saved draft was loaded. It is then added to the draft. */
const early = new KeptRecords('early_draft', str)

/**
 * The peer to whom the user is composing a word with an input method, and the text before that word. Until the word is
 * finished, nothing else may change the field.
 */
const composing = observable.box<{ peer: number; before: string } | null>(null)
const isComposing = (peer: number) => composing.get()?.peer === peer

/** By peer, the texts that `add` has put at the start of the field. The user may have changed them since. */
const added = new Map<number, string>()

const lines = (...texts: string[]) => texts.filter((text) => text !== '').join('\n')

/** Inserts a text into that of the field: after the added texts that are already at its start, before the rest. */
function joined(peer: number, addition: string, text: string): string {
  if (text === addition) return addition
  const before = added.get(peer)
  const isThere = before !== undefined && (text === before || text.startsWith(`${before}\n`))
  const start = isThere ? lines(before, addition) : addition
  const rest = isThere ? text.slice(before.length + 1) : text
  added.set(peer, start)
  return lines(start, rest)
}

/**
 * Puts a text into the field of the open chat. If the chat is not open, the text becomes the draft of the conversation.
 */
function place(peer: number, text: string): void {
  if (!texts.has(peer)) return void Conversations.setConversationDraft(peer, text)
  texts.set(peer, text)
  Drafts.save(peer)
}

/** Waits until the user is not composing a word. False if the account has changed meanwhile. */
async function isComposed(peer: number): Promise<boolean> {
  const { session } = Global
  await when(() => !isComposing(peer))
  return session === Global.session
}

/**
 * What the user is writing: one text for each peer, shared by all views of the chat, and saved as the conversation's
 * draft.
 */
export const Drafts = {
  text: (peer: number): string => texts.get(peer) ?? '',

  /** The text without the word that is being composed. */
  settled: (peer: number): string => (isComposing(peer) ? composing.get()!.before : Drafts.text(peer)),

  write(peer: number, text: string, isUnfinished = false): void {
    composing.set(isUnfinished ? { peer, before: Drafts.settled(peer) } : null)
    texts.set(peer, text)
  },

  /** Registers an open chat view, and puts the saved draft into its field. */
  async open(peer: number): Promise<void> {
    views = [...views, peer]
    if (!texts.has(peer)) {
      awaited.add(peer)
      texts.set(peer, early.get(String(peer)) ?? '')
    }
    await Drafts.load(peer)
  },

  /** Loads the saved draft, if that has not been done yet. */
  async load(peer: number): Promise<void> {
    if (!awaited.has(peer)) return
    const draft = await Conversations.draftOf(peer)
    // `delete` returns false if another view has loaded the draft first.
    if (draft === null || !(await isComposed(peer)) || !awaited.delete(peer)) return
    const written = texts.get(peer) ?? early.get(String(peer)) ?? ''
    early.delete(String(peer))
    if (written !== '' || texts.has(peer)) place(peer, written === draft ? draft : lines(draft, written))
  },

  /**
   * Loads the drafts again, since the user may have changed them in another window. Texts that change here meanwhile
   * stay.
   */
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
    if (isComposing(peer)) composing.set(null)
    if (!views.includes(peer)) texts.delete(peer)
  },

  save(peer: number): void {
    const text = texts.get(peer)?.trim()
    if (text === undefined) return
    if (awaited.has(peer)) early.set(String(peer), text)
    else if (text !== Conversations.heldDraft(peer)) void Conversations.setConversationDraft(peer, text)
  },

  /**
   * Adds a text that was refused, or that the user has begun in a call. It comes first, since the user may be writing
   * at the end.
   */
  async add(peer: number, text: string): Promise<void> {
    const { session } = Global
    await Drafts.open(peer)
    if (session === Global.session && (await isComposed(peer)))
      texts.set(peer, joined(peer, text, Drafts.text(peer)))
    Drafts.close(peer)
  },

  /** Deletes the draft to a peer whose account is gone. */
  drop(peer: number): void {
    awaited.delete(peer)
    early.delete(String(peer))
    if (texts.has(peer)) texts.set(peer, '')
  },
}

afterOtherWindow(() => void Drafts.readAnew())

atLogout(() => {
  for (const held of [texts, added, awaited]) held.clear()
  views = []
})
