import { useState } from 'react'
import { countsFor } from '@/services/gifts/counts'
import type { GiftTab } from '@/services/gifts/giftTab'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { useBackKey } from '@/ui/shell/useLayer'
import styles from './CountMenu.module.css'

/** The number of gifts to give, and a menu to change it, which also says what each number means. */
export const CountMenu = observer(function CountMenu({ tab }: { tab: GiftTab }) {
  const [isOpen, setOpen] = useState(false)
  const counts = countsFor(tab.selected)
  useBackKey(() => {
    setOpen(false)
    return isOpen
  })
  const choose = (count: number) => {
    tab.count = count
    setOpen(false)
  }
  return (
    <>
      <button
        type="button"
        className={styles.count}
        aria-label={`${tab.count} 赠送数量`}
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen && counts.length > 0)}
      >
        {tab.count}
        <Icon name="arrow_right" size={12} />
      </button>
      {isOpen && (
        <>
          <div className={styles.around} onClick={() => setOpen(false)} />
          <ul className={styles.menu} role="menu">
            {counts.map(({ key, desc }) => (
              <li key={key}>
                <button
                  type="button"
                  role="menuitemradio"
                  aria-checked={Number(key) === tab.count}
                  onClick={() => choose(Number(key))}
                >
                  <b>{key}</b>
                  {desc}
                </button>
              </li>
            ))}
          </ul>
        </>
      )}
    </>
  )
})
