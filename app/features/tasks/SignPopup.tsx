/*
 * Shows the days of the sign-in record and one button that signs in, or just closes the popup if
 * signing is not possible now. The data and the sign call come from SignTaskData; the popup closes
 * after sign reports success.
 */
import { useEffect, useRef, useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { SignTaskData } from '@/services/tasks/signTaskData'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { SignDay } from '@/ui/SignDay'
import styles from './SignPopup.module.css'

/** All days of the sign-in, and the button for today. */
export default observer(function SignPopup({ close }: PopupProps) {
  const { record, canSign, sign } = SignTaskData
  // Fixed at the first render, so the label stays the same even if canSign changes while the popup
  // is open.
  const [text] = useState(canSign ? '签到' : '明天继续')
  // A ref, because sign gets a function and may call it after the popup is gone; the cleanup below
  // then makes it answer false.
  const isOpen = useRef(true)
  useEffect(() => () => void (isOpen.current = false), [])
  const tap = async () => {
    if (!canSign) return close()
    if (await sign(() => isOpen.current)) close()
  }
  return (
    <div className={styles.card}>
      <h2 hidden>签到</h2>
      <img className={styles.top} src={picture('system/sign_bg')} alt="" />
      <div className={styles.days}>
        {record?.content.map((item) => (
          <SignDay key={item.mark} item={item} record={record} />
        ))}
      </div>
      <LGBtn width={211} height={40} titleSize={16} onTap={tap}>
        {text}
      </LGBtn>
    </div>
  )
})
