import type { CallFaceDetectionClose } from '@contract/records/signals'
import { useEffect, useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import type { Call } from '@/services/call/call'
import { Card } from '@/ui/popup/Card'
import { Choice } from './Choice'
import styles from './popups.module.css'
import { useEndsWithCall } from './useEndsWithCall'

interface Props extends PopupProps<boolean> {
  signal: CallFaceDetectionClose
  call: Call
}

const SECOND = 1000

/** Says that the peer's video shows no face, and offers to hang up. Without an answer in time, the call goes on. */
export default function CallNofaceMaleWarnPopup({ signal, call, close }: Props) {
  const { male_user, male_user_b, delay_close } = signal
  const [end] = useState(() => Date.now() + delay_close * SECOND)
  const [left, setLeft] = useState(delay_close)
  useEndsWithCall(call, close)
  useEffect(() => {
    const count = () => {
      const seconds = Math.round((end - Date.now()) / SECOND)
      if (seconds > 0) setLeft(seconds)
      else close(false)
    }
    count()
    const timer = setInterval(count, SECOND)
    return () => clearInterval(timer)
  }, [end, close])
  const buttons = (
    <>
      <Choice look="leave" title="立即挂断" reason="对方并未告知我" onTap={() => close(true)} />
      <Choice look="stay" title="继续看她" reason="对方已提前告知" onTap={() => close(false)} />
    </>
  )
  const countdown = (
    <span className={styles.countdown}>
      您可在<b>{left}</b>s内进行挂断操作
    </span>
  )
  return (
    <Card title="温馨提示" tone="dark" buttons={buttons} note={countdown}>
      <p className={styles.text}>
        {'    '}
        {male_user}
        <b>{male_user_b}</b>
      </p>
    </Card>
  )
}
