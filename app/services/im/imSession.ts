import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { backFromOtherWindow } from '@/core/otherWindow'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import type { ImEvents } from '@/platform/im/imClient'
import { isSessionOver } from '../errorCodes'
import { LoginModel } from '../login/loginModel'
import { VoicePlayer } from '../media/voicePlayer'
import { TopBanners } from '../messages/topBanners'
import { Net } from '../net'
import { refreshTasks } from '../tasks/tasks'
import { readBalances } from '../wallet/awards'
import { ChatStore } from './chatStore'
import { Conversations } from './conversations'
import { imClient, isDone } from './imClient'
import { inBatches } from './inBatches'
import { Outbox } from './outbox'
import { relayState } from './relayState'
import { handleNewMsg } from './signals'

type Handlers = { [K in keyof ImEvents]?: (value: ImEvents[K]) => unknown }

/**
 * Signs in to the relay with a new signature, since the old one has expired. If this fails, it is tried again when the
 * app next connects.
 */
async function reLogin(): Promise<void> {
  await Net.getIMSig()
  await login()
}

/**
 * Tells the user that another window has taken over the connection, and offers to continue here. If the user has signed
 * in again in the other window, the server refuses `appResume`, and the session of this window ends.
 */
async function replaced(): Promise<void> {
  const { session } = Global
  try {
    await Net.appResume()
  } catch (error) {
    if (isSessionOver(error)) return
  }
  await Popup.showCommonNoticePopup('已在其他窗口打开', 'Kivora正在另一个窗口中使用', {
    bgClose: false,
    btnText: '在这里使用',
    staysOnTop: true,
  })
  if (session !== Global.session) return
  relayState.isReachable = false // An open chat is marked as read when `connected` sets this again.
  // Not awaited: the drafts are sent as soon as the connection is open, so they are read again first.
  void imClient.takeOver()
  backFromOtherWindow()
  // What was bought, claimed or changed in the other window was signalled to that window only.
  void Net.getUserInfo()
  readBalances()
  refreshTasks()
}

/** Handlers that run in the order of the events. Bursts of events are handled together (`inBatches`). */
const inOrder: Handlers = {
  new_message: handleNewMsg,
  message_modified: handleNewMsg,
  message_revoked({ msg_id }) {
    ChatStore.revokeChat(msg_id)
    TopBanners.revoked(msg_id)
    if (VoicePlayer.playing === msg_id) VoicePlayer.fprStop()
  },
  read_receipt: ({ user_id }) => ChatStore.markPeerRead(Number(user_id)),
  new_conversations: Conversations.takeNewConversations,
  conversations_changed: Conversations.updateConversations,
  total_unread: (count) => (Conversations.converTotalUnreadMsgCount = count),
  sync_finish() {
    ChatStore.startAnew()
    void Conversations.refresh()
    // The message tab always shows the two notice accounts, however old their last message is.
    void Conversations.fetch([SystemConfig.getNotifyAccount, SystemConfig.getDynamicAccount])
    void readTotalUnread()
  },
}

/** Handlers that run immediately, ahead of the events that are still waiting. */
const atOnce: Handlers = {
  connected() {
    relayState.isReachable = true
    Conversations.catchUp()
  },
  connect_failed: () => (relayState.isReachable = false),
  user_sig_expired: () => void reLogin().catch(() => {}),
  kicked_offline: () => void replaced(),
}

async function readTotalUnread(): Promise<void> {
  const { data } = await imClient.call('total_unread')
  if (data !== null) Conversations.converTotalUnreadMsgCount = data
}

async function login(): Promise<void> {
  const { id, im_sig } = LoginModel
  if (id !== null && im_sig !== null) isDone(await imClient.login(String(id), im_sig), '登录')
}

/**
 * Registers the handlers. Returns the functions that remove them. Events that are still waiting when the account
 * changes are dropped.
 */
function listen(handlers: Handlers, run: (work: () => void) => void): (() => void)[] {
  const { session } = Global
  return Object.entries(handlers).map(([event, handler]) => {
    const handle = handler as (value: unknown) => unknown
    return imClient.on(event as keyof ImEvents, (value) =>
      run(() => session === Global.session && void handle(value)),
    )
  })
}

let stopListening: (() => void)[] = []

/** Connects the signed-in user to the message service, and handles its events. */
export const ImSession = {
  start(): void {
    ImSession.end()
    stopListening = [...listen(inOrder, inBatches), ...listen(atOnce, (work) => work())]
    void login()
    Outbox.start()
  },

  end(): void {
    for (const stop of stopListening) stop()
    stopListening = []
    Outbox.stop()
    imClient.logout()
  },
}

atLogout(ImSession.end)
