import { when } from 'mobx'
import { type MouseEvent, useEffect } from 'react'
import { Popup } from '@/navigation/popup'
import { SignTaskData, weekOf } from '@/services/tasks/signTaskData'
import { cx } from './cx'
import styles from './MineSign.module.css'
import { observer } from './observer'
import { SignDay } from './SignDay'
import { useRunning } from './useRunning'

/** The current seven days of the daily sign-in, with the button for today. A tap beside the button shows all days. */
export const MineSign = observer(function MineSign() {
  const { record, canSign, follow, offer, sign } = SignTaskData
  useEffect(follow, [follow])
  useEffect(() => when(() => SignTaskData.record !== null, offer), [offer])
  const [signIn, isRunning] = useRunning(() => sign())
  const tapButton = (event: MouseEvent) => {
    event.stopPropagation()
    if (canSign) signIn()
  }
  if (!record || record.content.length === 0) return null
  return (
    <section className={styles.card} onClick={() => void Popup.showSignPopup()}>
      <header className={styles.head}>
        <h2>
          已连续签到 <b>{record.step}天</b>
        </h2>
        <button
          type="button"
          className={cx(styles.button, !canSign && styles.done, isRunning && styles.running)}
          onClick={tapButton}
        >
          {canSign ? '签到' : '已签'}
        </button>
      </header>
      <div className={styles.week}>
        {weekOf(record).map((item) => (
          <SignDay key={item.mark} item={item} record={record} />
        ))}
      </div>
    </section>
  )
})
