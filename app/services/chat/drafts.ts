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

/** By peer, the refused texts that were put back at the start of the field. The user may have changed them since. */
const returned = new Map<number, string>()

const lines = (...texts: string[]) => texts.filter((text) => text !== '').join('\n')

/**
 * Puts a refused text into the text of the field: after the refused texts that are already at its start, before the
 * rest.
 */
function joined(peer: number, refused: string, text: string): string {
  if (text === refused) return refused
  const before = returned.get(peer)
  const isThere = before !== undefined && (text === before || text.startsWith(`${before}\n`))
  const given = isThere ? lines(before, refused) : refused
  const rest = isThere ? text.slice(before.length + 1) : text
  returned.set(peer, given)
  return lines(given, rest)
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

  /** Puts a refused text back into the field, or into the draft if the chat is not open. */
  async giveBack(peer: number, text: string): Promise<void> {
    if (await isComposed(peer))
      place(peer, joined(peer, text, texts.get(peer) ?? Conversations.heldDraft(peer)))
  },

  /**
   * Adds a text that the user has begun outside the chat to the draft, which need not be loaded yet. In an open chat, the
   * text comes first, since the user may be writing at the end of the draft.
   */
  async add(peer: number, text: string): Promise<void> {
    if (!(await isComposed(peer))) return
    void Drafts.open(peer)
    texts.set(peer, lines(text, Drafts.text(peer)))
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
  for (const held of [texts, returned, awaited]) held.clear()
  views = []
})
