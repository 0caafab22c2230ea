import { useLayoutEffect, useRef, useState } from 'react'
import type { ChatMsgMenuEnum } from '@/core/enums'
import type { PopupProps } from '@/navigation/present'
import { copyMessage, revokeMessage } from '@/services/chat/messageMenu'
import type { ChatMessage } from '@/services/im/convert'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import styles from './ChatMsgMenuPopup.module.css'

const items: Record<ChatMsgMenuEnum, { label: string; icon: string; run(message: ChatMessage): unknown }> = {
  COPY: { label: '复制', icon: 'copy', run: copyMessage },
  REVOKE: { label: '撤回', icon: 'revoke', run: revokeMessage },
}

interface Props extends PopupProps {
  /** Position and size of the bubble in the window. */
  bubble: DOMRect
  actions: ChatMsgMenuEnum[]
  message: ChatMessage
}

/** Px between the menu and the edges of the screen, and between the menu and the bubble. */
const EDGE = 8

interface Place {
  left: number
  top: number
  /** Px from the left edge of the menu to its arrow. */
  arrow: number
  isBelow: boolean
}

/** Places the menu above the middle of the bubble, or below if there is no room, but always on the screen. */
function placeOf(menu: DOMRect, screen: DOMRect, bubble: DOMRect): Place {
  const middle = bubble.left - screen.left + bubble.width / 2
  const left = Math.min(Math.max(EDGE, middle - menu.width / 2), screen.width - menu.width - EDGE)
  const above = bubble.top - screen.top - menu.height - EDGE
  const isBelow = above < menu.height
  const top = isBelow ? Math.min(bubble.bottom - screen.top + EDGE, screen.height / 2) : above
  return { left, top, arrow: middle - left, isBelow }
}

/** The menu of a message, above or below its bubble. */
export default function ChatMsgMenuPopup({ bubble, actions, message, close }: Props) {
  const menu = useRef<HTMLDivElement>(null)
  const [place, setPlace] = useState<Place | null>(null)
  useLayoutEffect(() => {
    const screen = menu.current!.parentElement!.getBoundingClientRect()
    setPlace(placeOf(menu.current!.getBoundingClientRect(), screen, bubble))
  }, [bubble])
  const choose = (action: ChatMsgMenuEnum) => {
    close()
    void items[action].run(message)
  }
  return (
    <div
      ref={menu}
      role="menu"
      className={cx(styles.menu, place?.isBelow && styles.below)}
      style={place ? { left: place.left, top: place.top } : { visibility: 'hidden' }}
    >
      {actions.map((action) => (
        <button key={action} type="button" role="menuitem" onClick={() => choose(action)}>
          <Icon name={items[action].icon} size={18} />
          {items[action].label}
        </button>
      ))}
      <i className={styles.arrow} style={{ left: place?.arrow }} />
    </div>
  )
}
