import type { IMChatData } from '@contract/records/im'

/** Announcements without an owner, and what they carry. State that is shown belongs in an observable model instead. */
interface EventEnum {
  /** Stop waiting for calls: the app was hidden or a call opens. */
  APPO_PAGE_STOP_WAIT: void
  /** A call has ended, however it ended. */
  CALL_CLOSE: void
  /** The call goes on in the small window. */
  CALL_MINIMIZE: void
  /** A notice asks to write another text: the name to put into the input of that room. */
  FIX_ILLEGAL_MSG: { room: string; name: string }
  /** The server has ended the wait for a match. */
  GRAB_MATCH_STOP: void
  /** Bring this tab of the main frame to the front. */
  MAIN_FRAME_VIRTUAL_SWITCH: number
  /** The server configuration was read anew. */
  MINE_PAGE_REMIND_RELOAD: void
  /** The server no longer knows somebody or something that was asked for. */
  NOT_FOUND: void
  /** The location permission was refused. */
  REQ_LOC_PERMISSION_FAIL: void
  /** A chat message came in, or the changed form of one. */
  TIM_CHAT: IMChatData
  /** The user was sent to the settings of the device to allow something. */
  WAIT_FOR_PERMISSION: void
}

type Topic = keyof EventEnum
type Listener<T extends Topic> = (argument: EventEnum[T]) => void

const listeners = new Map<Topic, Listener<never>[]>()
const listenersOf = (topic: Topic) => listeners.get(topic) ?? []

/** The bus for announcements that nobody keeps. Listeners run at once, the latest registered first. */
export const EventManager = {
  /** Returns how to stop listening. */
  on<T extends Topic>(topic: T, listener: Listener<T>): () => void {
    listeners.set(topic, [listener, ...listenersOf(topic)])
    return () => {
      const others = listenersOf(topic).filter((other) => other !== listener)
      listeners.set(topic, others)
    }
  },

  emit<T extends Topic>(topic: T, ...[argument]: EventEnum[T] extends void ? [] : [EventEnum[T]]): void {
    for (const listener of listenersOf(topic)) (listener as Listener<T>)(argument as EventEnum[T])
  },
}
