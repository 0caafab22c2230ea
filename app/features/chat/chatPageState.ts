import { makeAutoObservable } from 'mobx'
import { preload } from '@/navigation/preload'
import type { ChatDialogParams } from '@/navigation/routeTable'
import { ChatInput } from '@/services/chat/chatInput'
import { ChatRoom } from '@/services/chat/chatRoom'
import { ChatScroll } from './chatScroll'

/** One open chat page: the chat, what is written in it, and which controls are shown. */
export class ChatPageState {
  readonly room: ChatRoom
  readonly input: ChatInput
  readonly scroll: ChatScroll
  isEmojiOpen = false
  /** The button that records a voice message is shown instead of the text field. */
  isVoiceMode = false

  constructor(peer: ChatDialogParams, close: () => void) {
    this.room = new ChatRoom(peer, close)
    this.input = new ChatInput(this.room)
    this.scroll = new ChatScroll(this.room)
    makeAutoObservable(this, { room: false, input: false, scroll: false }, { autoBind: true })
  }

  start(): void {
    this.room.start()
    preload('CHAT_DIALOG_SETTING')
  }

  dispose(): void {
    this.room.dispose()
  }

  /** The id of the peer's newest message, or null while it is loading or the user reads older ones. */
  latestShown(): string | null {
    const { isLoaded, list } = this.room.messages
    return isLoaded && this.scroll.isAtEnd ? (list.findLast(({ isSelf }) => !isSelf)?.msg_id ?? '') : null
  }

  /** Shows the emoji panel, or hides it. */
  switchEmoji(): void {
    this.isEmojiOpen = !this.isEmojiOpen
    this.isVoiceMode = false
  }

  /** Shows the text field again or, if the user may send voice messages to this peer, the button that records. */
  async switchVoice(): Promise<void> {
    if (!this.isVoiceMode && !(await this.input.canSpeak())) return
    this.isVoiceMode = !this.isVoiceMode
    this.isEmojiOpen = false
  }

  showTextField(): void {
    this.isVoiceMode = false
  }

  /** Hides the emoji panel. True if it was open. */
  hidePanels(): boolean {
    const wasOpen = this.isEmojiOpen
    this.isEmojiOpen = false
    return wasOpen
  }
}
