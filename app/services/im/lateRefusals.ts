import type { ImMessage } from '@contract/relay'
import { atLogout } from '@/core/account'
import { readEnvelope } from './convert'

const KEPT = 100

/** By the server's id of a message: the function to run if the server refuses the message after all. */
const undoings = new Map<number, () => void>()

/** Runs `undo` if the server refuses the message after the app has shown it as sent. */
export function ifRefusedLater(message: ImMessage, undo: () => void): void {
  const { id } = readEnvelope(message).data as { id?: number | null }
  if (!id) return
  undoings.set(id, undo)
  if (undoings.size > KEPT) undoings.delete(undoings.keys().next().value!)
}

export function refusedLater(id: number): void {
  undoings.get(id)?.()
  undoings.delete(id)
}

atLogout(() => undoings.clear())
