import { RefusalCode } from '@contract/codes'
import { relayCodes } from '@contract/relay'
import { EventManager } from '@/core/events'
import { NO_REASON, ServerRefusal, StaleReply } from '@/core/net/failures'
import { type Layer, layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { forceToLogin, signOut } from './login/returnToLogin'

type Reaction = {
  run?: () => void
  /** Also shows the server's message. */
  tell?: boolean
}

/** Shows nothing: the caller of the request deals with the refusal. */
const silent: Reaction = {}
const signInAgain: Reaction = { run: () => void forceToLogin(), tell: true }

/**
 * Opens a popup in place of the server's message. While it is open, further refusals open no second one, unless another
 * page has covered the first.
 */
function insteadOfMessage(open: () => Promise<unknown>): Reaction {
  let toldOn: Layer | null | undefined
  return {
    run() {
      const page = layers.topPage
      if (toldOn === page) return
      toldOn = page
      void open().finally(() => toldOn === page && (toldOn = undefined))
    },
  }
}

/** What the app does when the server refuses a request with one of these codes. */
const reactions: Record<number, Reaction> = {
  // The codes written as plain numbers come from the real server. The local one sends them only if told to at `/dev`.
  10128: silent,
  125555: silent,
  300016: silent,
  [RefusalCode.NOT_FOUND]: { run: () => EventManager.emit('NOT_FOUND'), tell: true },
  [RefusalCode.CONFIRM_FIRST]: silent,
  [RefusalCode.CALL_OVER]: silent,
  [RefusalCode.MATCH_TAKEN]: silent,
  [RefusalCode.MATCH_OVER]: silent,
  [RefusalCode.SESSION_OVER]: signInAgain,
  20208: signInAgain,
  10102: signInAgain,
  [RefusalCode.NOT_ENOUGH_COINS]: insteadOfMessage(() => Popup.showCoinNotEnoughBS(false)),
  [RefusalCode.NO_NAME_CHECK]: insteadOfMessage(() => Popup.showRealNameAuthRequiredPopup(true)),
  [RefusalCode.NO_GREETING]: insteadOfMessage(() => Popup.showSayHelloRequiredPopup()),
  [relayCodes.notConnected]: { run: () => Toast.show('连接聊天服务失败,请检查网络或重启app重试') },
}

/** Whether a request failed because the session is over, and not because of what was requested. */
export const isSessionOver = (error: unknown): boolean =>
  error instanceof StaleReply || (error instanceof ServerRefusal && reactions[error.code] === signInAgain)

/** The app-wide reaction to a refusal. Codes without one show the server's message. */
export function handleErrCode(code: number, message: string): void {
  console.info(`服务器错误码：${code}，服务器错误信息:${message}`)
  const reaction = reactions[code]
  reaction?.run?.()
  if (reaction && !reaction.tell) return
  if (reaction === signInAgain && signOut.isRunning) return
  Toast.show(message || NO_REASON)
}
