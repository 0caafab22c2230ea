import type { IMChatDialogInfo } from '@contract/records/im'
import { Global } from '@/core/global'
import { type Held, HeldById } from '@/core/held'
import { wait } from '@/core/wait'
import { Net } from '../net'
import { surely } from '../surely'
import { ChatDialogInfoModel } from './chatDialogInfoModel'

/** Milliseconds to wait after each failed attempt. */
const PAUSES = [1000, 3000, 10_000, 30_000, 60_000]

/** Requests that are under way, by the ids of the people they ask for. */
const running = new Map<number, Promise<unknown>>()

/**
 * Fetches the people whose records are missing. Callers who want the same person at the same time share one request.
 */
async function fetchUnknown(userIds: number[]): Promise<void> {
  const unknown = userIds.filter((id) => !ChatDialogInfoModel.getInfoByUserId(id))
  const missing = unknown.filter((id) => !running.has(id))
  if (missing.length > 0) {
    const request = Net.getChatDialogInfo(missing).finally(() => missing.forEach((id) => running.delete(id)))
    for (const id of missing) running.set(id, request)
  }
  await Promise.all(unknown.map((id) => running.get(id)))
}

const loaded = new HeldById(async (userId) => {
  await fetchUnknown([userId])
  return true
})

export const DialogInfos = {
  /** Has a value once the record of this person is loaded. For a `HeldView` whose content needs the record. */
  held: (userId: number): Held<boolean> => loaded.of(userId),

  /** What chats show of a person; null if it cannot be loaded. */
  async get(userId: number) {
    await fetchUnknown([userId]).catch(() => {})
    return ChatDialogInfoModel.getInfoByUserId(userId)
  },

  /** Saves what the user has set for a person, such as a remark: first on the server, then here. */
  async change(userId: number, fields: Partial<IMChatDialogInfo>, send: () => Promise<unknown>) {
    await surely(send, async () => {
      await Net.getChatDialogInfo([userId])
      const info = ChatDialogInfoModel.getInfoByUserId(userId)
      return Object.entries(fields).every(([key, value]) => info?.[key as keyof IMChatDialogInfo] === value)
    })
    ChatDialogInfoModel.change(userId, fields)
  },

  /**
   * Fetches the people whose records are missing, with further attempts for about two minutes. False only if the
   * session has ended meanwhile.
   */
  async need(userIds: number[]): Promise<boolean> {
    const { session } = Global
    for (const pause of PAUSES) {
      const isDone = await fetchUnknown(userIds).then(
        () => true,
        () => false,
      )
      if (session !== Global.session) return false
      if (isDone) break
      await wait(pause)
    }
    return session === Global.session
  },
}
