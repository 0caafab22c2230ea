import type { PopupProps } from '@/navigation/present'
import type { Call } from '@/services/call/call'
import { KivImg } from '@/ui/KivImg'
import { Card } from '@/ui/popup/Card'
import { Choice } from './Choice'
import styles from './popups.module.css'
import { useEndsWithCall } from './useEndsWithCall'

/** Asks before a call is ended. */
export default function CallHangupWarnPopup({ call, close }: PopupProps<boolean> & { call: Call }) {
  useEndsWithCall(call, close)
  const buttons = (
    <>
      <Choice look="leave" title="立即挂断" onTap={() => close(true)} />
      <Choice look="stay" title="再聊一下" onTap={() => close(false)} />
    </>
  )
  return (
    <Card tone="dark" buttons={buttons}>
      <div className={styles.question}>
        <KivImg url={call.peer.avatar} width={80} height={80} radius={40} />
        确定要挂断本次通话吗?
      </div>
    </Card>
  )
}
