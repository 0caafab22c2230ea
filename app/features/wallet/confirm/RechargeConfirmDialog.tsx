import type { RechargeRemindData } from '@contract/records/wallet'
import { useEffect, useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from '@/ui/popup/Card'

const COUNT = 5

/** A notice that the user can only confirm after six seconds: the countdown from 5 also shows the 0. */
export default function RechargeConfirmDialog({
  data: { tip, sure_tip },
  close,
}: PopupProps<boolean> & { data: RechargeRemindData }) {
  const [left, setLeft] = useState(COUNT)
  useEffect(() => {
    const start = Date.now()
    const timer = setInterval(() => setLeft(COUNT - Math.floor((Date.now() - start) / 1000)), 200)
    return () => clearInterval(timer)
  }, [])
  const isReady = left < 0
  const buttons = (
    <>
      <CardBtn outlined width={112} onTap={() => close(false)}>
        取消
      </CardBtn>
      <CardBtn
        width={112}
        titleSize={isReady ? 16 : 14}
        colors={isReady ? undefined : ['#bbb', '#bbb']}
        onTap={() => (isReady ? close(true) : undefined)}
      >
        我已知晓{!isReady && `(${left}s)`}
      </CardBtn>
    </>
  )
  return (
    <Card buttons={buttons}>
      {tip}
      {sure_tip && <p>{sure_tip}</p>}
    </Card>
  )
}
