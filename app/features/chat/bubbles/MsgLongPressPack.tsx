import type { ReactNode } from 'react'
import { Popup } from '@/navigation/popup'
import { menuActions } from '@/services/chat/messageMenu'
import type { ChatMessage } from '@/services/im/convert'
import styles from './MsgLongPressPack.module.css'
import { useLongPress } from '@/ui/useLongPress'

/** Opens the menu of a message after a long press on its bubble, or a click with the right mouse button. */
export function MsgLongPressPack({ msg, children }: { msg: ChatMessage; children: ReactNode }) {
  const press = useLongPress((bubble) => {
    void Popup.showChatMsgMenuPopup(bubble.getBoundingClientRect(), menuActions(msg), msg)
  })
  return (
    <div className={styles.pack} {...press}>
      {children}
    </div>
  )
}
