import { useState } from 'react'
import { hasTones, RecentEmoji, smileys, variantsOf } from '@/services/feed/emoji'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { SwipedTabs } from '@/ui/SwipedTabs'
import { useLongPress } from '@/ui/useLongPress'
import styles from './KivEmojiView.module.css'

const COLUMNS = 7

/** By the column of an emoji: how many cells from the left the row of its six skin colours begins, so that it fits. */
const LEFT = [0, 0, 0, 0.5, 1, 1, 1]

interface Toned {
  emoji: string
  column: number
  /** How far the pressed cell is from the top of the visible part, in px. */
  top: number
}

interface CellProps {
  emoji: string
  onTap: (emoji: string) => void
  onPress: (emoji: string, cell: HTMLElement) => void
}

function Cell({ emoji, onTap, onPress }: CellProps) {
  const press = useLongPress((cell) => onPress(emoji, cell))
  return (
    <button
      type="button"
      className={cx(styles.cell, hasTones(emoji) && styles.toned)}
      onClick={() => onTap(emoji)}
      {...press}
    >
      {emoji}
    </button>
  )
}

/** The emoji keyboard, with a tab for the user's most used emojis. A long press offers the skin colours. */
export function KivEmojiView({ onSelect }: { onSelect: (emoji: string) => void }) {
  const [index, setIndex] = useState(1)
  const [recent, setRecent] = useState(RecentEmoji.list)
  const [open, setOpen] = useState<Toned | null>(null)
  const close = () => setOpen(null)

  const select = (emoji: string) => {
    close()
    RecentEmoji.note(emoji)
    onSelect(emoji)
  }
  const show = (tab: number) => {
    close()
    // The most used emojis are sorted again only when their tab opens, so that nothing moves under the finger.
    if (tab === 0) setRecent(RecentEmoji.list())
    setIndex(tab)
  }
  const press = (emoji: string, cell: HTMLElement) => {
    const grid = cell.parentElement!
    const column = [...grid.children].indexOf(cell) % COLUMNS
    setOpen(hasTones(emoji) ? { emoji, column, top: cell.offsetTop - grid.scrollTop } : null)
  }
  const grid = (emoji: string[]) => (
    <div className={styles.grid} onScroll={close}>
      {emoji.map((one) => (
        <Cell key={one} emoji={one} onTap={select} onPress={press} />
      ))}
    </div>
  )
  return (
    <div className={styles.view} onPointerDown={close}>
      <nav className={styles.tabs} role="tablist">
        {['clock', 'emoji'].map((icon, at) => (
          <button
            key={icon}
            type="button"
            role="tab"
            aria-selected={at === index}
            aria-label={at === 0 ? '最近使用' : '表情'}
            onClick={() => show(at)}
          >
            <Icon name={icon} size={22} />
          </button>
        ))}
      </nav>
      <SwipedTabs index={index} onIndex={show}>
        {recent.length > 0 ? grid(recent) : <p className={styles.empty}>最近使用</p>}
        {grid(smileys)}
      </SwipedTabs>
      {open && (
        <div
          className={styles.tones}
          style={{
            left: `${(LEFT[open.column]! / COLUMNS) * 100}%`,
            top: `calc(${open.top}px - 100cqw / ${COLUMNS})`,
          }}
          onPointerDown={(event) => event.stopPropagation()}
        >
          {variantsOf(open.emoji).map((variant) => (
            <button key={variant} type="button" className={styles.cell} onClick={() => select(variant)}>
              {variant}
            </button>
          ))}
        </div>
      )}
    </div>
  )
}
