import type { IMChatDialogInfo } from '@contract/records/im'
import { Global } from '@/core/global'
import { wait } from '@/core/wait'
import { Net } from '../net'
import { surely } from '../surely'
import { ChatDialogInfoModel } from './chatDialogInfoModel'

/** How long to wait before each further try. */
const PAUSES = [1000, 3000, 10_000, 30_000, 60_000]

/** The people who are being asked for. */
const running = new Map<number, Promise<unknown>>()

/** Asks for those of whom nothing is held. However many want the same person at a time, he is asked for once. */
async function fetchUnknown(userIds: number[]): Promise<void> {
  const unknown = userIds.filter((id) => !ChatDialogInfoModel.getInfoByUserId(id))
  const missing = unknown.filter((id) => !running.has(id))
  if (missing.length > 0) {
    const request = Net.getChatDialogInfo(missing).finally(() => missing.forEach((id) => running.delete(id)))
    for (const id of missing) running.set(id, request)
  }
  await Promise.all(unknown.map((id) => running.get(id)))
}

export const DialogInfos = {
  /** What chats show of somebody; null when the server tells nothing. */
  async get(userId: number) {
    await fetchUnknown([userId]).catch(() => {})
    return ChatDialogInfoModel.getInfoByUserId(userId)
  },

  /** The user changes what he keeps of somebody: at the server, then wherever it is shown. */
  async change(userId: number, fields: Partial<IMChatDialogInfo>, send: () => Promise<unknown>) {
    await surely(send, async () => {
      await Net.getChatDialogInfo([userId])
      const info = ChatDialogInfoModel.getInfoByUserId(userId)
      return Object.entries(fields).every(([key, value]) => info?.[key as keyof IMChatDialogInfo] === value)
    })
    ChatDialogInfoModel.change(userId, fields)
  },

  /** Tries until the server has answered, or for two minutes. False when the session has ended meanwhile. */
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
