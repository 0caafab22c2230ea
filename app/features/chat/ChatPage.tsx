import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { ChatDialogParams, PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { PassingLine } from '@/ui/PassingLine'
import { useBackKey } from '@/ui/shell/useLayer'
import { useReadWhileShown } from '@/ui/shell/useReadWhileShown'
import { useScreen } from '@/ui/useScreen'
import styles from './ChatPage.module.css'
import { ChatPageState } from './chatPageState'
import { ChatRows } from './ChatRows'
import { ChatTitle } from './ChatTitle'
import { EmptyChat } from './EmptyChat'
import { InfoCard } from './InfoCard'
import { InputBar } from './input/InputBar'
import { OverRows } from './OverRows'

/** The conversation with one person. */
export default observer(function ChatPage({ args: peer, close }: PageProps<ChatDialogParams>) {
  const page = useScreen(() => new ChatPageState(peer, () => close()))
  useReadWhileShown(peer.userId, page.latestShown)
  useBackKey(page.hidePanels)
  const { room, input, scroll } = page
  const { card, isServicePair } = room
  const { isAuditMode, getWarningTip } = SystemConfig
  const openSettings = () => void Navigator.push('CHAT_DIALOG_SETTING', room.userId)
  const touchRows = () => {
    page.hidePanels()
    closeKeyboard()
  }
  const areaClass = cx(
    styles.area,
    room.nextUnread !== null && styles.withNext,
    room.hasReplyAward && styles.withAward,
  )
  return (
    <>
      <AppBar title={<ChatTitle room={room} />} onBack={() => close()}>
        <button type="button" aria-label="聊天设置" onClick={openSettings}>
          <Icon name="more_vertical" size={20} />
        </button>
      </AppBar>
      <main className={styles.body}>
        {!isServicePair && !isAuditMode && (
          <PassingLine key={getWarningTip} className={styles.warning} text={getWarningTip} />
        )}
        {!isServicePair && card && <InfoCard card={card} />}
        <div className={areaClass} onPointerDown={touchRows}>
          {room.rows.length > 0 || room.outgoing.length > 0 ? (
            <ChatRows room={room} input={input} scroll={scroll} />
          ) : (
            <EmptyChat room={room} input={input} />
          )}
          <OverRows room={room} scroll={scroll} />
        </div>
      </main>
      <InputBar page={page} />
    </>
  )
})
