import type { IMChatData } from '@contract/records/im'

/** The events of `EventManager`, with their arguments. State that is shown belongs in an observable model instead. */
interface EventEnum {
  /** A woman's wait for calls from the wall has to end: a call opens, the app is hidden, or teenager mode begins. */
  APPO_PAGE_STOP_WAIT: void
  /** A call has ended, however it ended. */
  CALL_CLOSE: void
  /** The call goes on in the small window. */
  CALL_MINIMIZE: void
  /** The user has tapped a notice that proposes a text: `name` is the text for the input field of the chat `room`. */
  FIX_ILLEGAL_MSG: { room: string; name: string }
  /** The server has ended the wait for a match. */
  GRAB_MATCH_STOP: void
  /** A tab of the main frame has to open: its position, from 0. */
  MAIN_FRAME_VIRTUAL_SWITCH: number
  /** The server configuration has been fetched. */
  MINE_PAGE_REMIND_RELOAD: void
  /** The server has refused a request, since the person or thing that it is about no longer exists. */
  NOT_FOUND: void
  /** The location permission was refused. */
  REQ_LOC_PERMISSION_FAIL: void
  /** A chat message has arrived, or has changed. */
  TIM_CHAT: IMChatData
  /** The user has been shown where to allow a permission. */
  WAIT_FOR_PERMISSION: void
}

type Topic = keyof EventEnum
type Listener<T extends Topic> = (argument: EventEnum[T]) => void

const listeners = new Map<Topic, Listener<never>[]>()
const listenersOf = (topic: Topic) => listeners.get(topic) ?? []

/** Passes events on to their listeners, without storing them. Listeners run immediately, the latest one first. */
export const EventManager = {
  /** Returns a function that removes the listener. */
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
