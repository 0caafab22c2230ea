import type { RechargeRemindData } from '@contract/records/wallet'
import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { Card, CardBtns } from '@/ui/popup/Card'
import styles from './confirm.module.css'
import { SureTexts } from './SureTexts'

/** A sentence that has to be typed, exactly. */
export default function RechargeWordSureDialog({
  data,
  close,
}: PopupProps<boolean> & { data: RechargeRemindData }) {
  const [text, setText] = useState('')
  const confirm = () => (text === data.sure_tip ? close(true) : Toast.show('请完整输入上方红色文字'))
  const buttons = <CardBtns other={['取消', () => close(false)]} main={['确认', confirm]} />
  return (
    <Card buttons={buttons}>
      <SureTexts data={data} />
      <textarea
        className={styles.field}
        rows={3}
        placeholder="点击输入上方红色文字"
        value={text}
        onInput={(event) => setText(event.currentTarget.value)}
      />
    </Card>
  )
}
