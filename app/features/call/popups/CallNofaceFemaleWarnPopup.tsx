import type { CallFaceDetectionClose } from '@contract/records/signals'
import type { PopupProps } from '@/navigation/present'
import type { Call } from '@/services/call/call'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './popups.module.css'
import { useEndsWithCall } from './useEndsWithCall'

interface Props extends PopupProps {
  signal: CallFaceDetectionClose
  call: Call
}

/** Tells the user that no face is visible in the user's own video. */
export default function CallNofaceFemaleWarnPopup({ signal, call, close }: Props) {
  useEndsWithCall(call, close)
  const button = (
    <CardBtn width={160} onTap={() => close()}>
      我知道了
    </CardBtn>
  )
  return (
    <Card title="温馨提示" tone="dark" buttons={button}>
      <p className={styles.notice}>
        {'   '}
        {signal.female_user}
      </p>
    </Card>
  )
}
