/*
 * Draws a two-sided card whose front is a button and whose back lists the awards. The caller
 * supplies open, which runs on the tap; its result goes into content, and a value other than null
 * turns the card. Taking the awards marks the task lists as outdated and closes the popup, and so
 * does the control below the card.
 */
import { type CSSProperties, useState } from 'react'
import { PersonalTaskData } from '@/services/tasks/personalTaskData'
import { cx } from '@/ui/cx'
import { LGBtn } from '@/ui/LGBtn'
import { picture } from '@/ui/picture'
import { useBackKey } from '@/ui/shell/useLayer'
import { useRunning } from '@/ui/useRunning'
import { CloseBelow } from '@/ui/popup/CloseBelow'
import styles from './Envelope.module.css'

interface Content {
  num: number | string
  name: string | undefined
}

interface Props {
  heading: string
  /** Fetches the content. Null if there is none: then the envelope stays closed. */
  open: () => Promise<Content[] | null>
  close: () => void
}

const GOLD: [string, string] = ['#ffe08a', '#ffb53c']

/** A red envelope. A tap turns it over and shows what it holds. */
export function Envelope({ heading, open, close }: Props) {
  const [content, setContent] = useState<Content[] | null>(null)
  // Content that is already there is used again, so open is not called a second time. If open
  // gives null, the state stays null and a later tap can try again.
  const [tap, isOpening] = useRunning(async () => setContent(content ?? (await open())))
  // The popup was opened with `bgClose: false`: without this, the back key would not close it.
  useBackKey(() => {
    close()
    return true
  })
  const take = () => {
    PersonalTaskData.lists.outdate()
    close()
  }
  // Both faces stay in the DOM, and inert keeps the one turned away out of reach of clicks and the
  // keyboard. The --length property passes the number of characters to the stylesheet: 1280 gives
  // 4.
  return (
    <div className={styles.box}>
      <div className={cx(styles.card, content && styles.turned)}>
        <button
          type="button"
          className={styles.face}
          style={{ backgroundImage: `url(${picture('system/red_envelope_not')})` }}
          inert={content !== null}
          onClick={() => tap()}
        >
          <h2 className={styles.heading}>{heading}</h2>
          <span className={cx(styles.seal, isOpening && styles.opening)}>開</span>
        </button>
        <div
          className={cx(styles.face, styles.back)}
          style={{ backgroundImage: `url(${picture('system/red_envelope_open')})` }}
          inert={content === null}
        >
          <p className={styles.won}>恭喜获得</p>
          <ul className={cx(styles.awards, content?.length === 1 && styles.single)}>
            {content?.map(({ num, name }, index) => (
              <li key={index}>
                <b style={{ '--length': String(num).length } as CSSProperties}>{num}</b> {name}
              </li>
            ))}
          </ul>
          <div className={styles.take}>
            <LGBtn width={202} height={44} colors={GOLD} onTap={take}>
              开心收下
            </LGBtn>
          </div>
        </div>
      </div>
      <CloseBelow onTap={take} />
    </div>
  )
}
