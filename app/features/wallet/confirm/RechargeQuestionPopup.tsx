import type { RechargeRemindData } from '@contract/records/wallet'
import { useEffect, useRef, useState } from 'react'
import { Popup } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { KeFuManager } from '@/services/help/keFuManager'
import { LGBtn } from '@/ui/LGBtn'
import { Card } from '@/ui/popup/Card'
import styles from './RechargeQuestionPopup.module.css'

/** Milliseconds after a new question in which a tap is ignored: it may be the second tap of a double tap. */
const DOUBLE_TAP = 400

/** A short quiz. After a wrong answer, the user can try again, or end the quiz and ask the customer service. */
export default function RechargeQuestionPopup({
  data: { question },
  close,
}: PopupProps<boolean> & { data: RechargeRemindData }) {
  const [index, setIndex] = useState(0)
  const shown = useRef(0)
  const current = question[index]
  const isEmpty = !current
  useEffect(() => {
    if (isEmpty) close(false)
  }, [isEmpty, close])
  if (!current) return null
  const choose = async (option: number) => {
    if (Date.now() - shown.current < DOUBLE_TAP) return
    if (option === current.answer) {
      shown.current = Date.now()
      return index + 1 < question.length ? setIndex(index + 1) : close(true)
    }
    if (!(await Popup.showCommonConfirmPopup('温馨提示', '是否前往寻找客服?'))) return
    close(false)
    KeFuManager.startChat()
  }
  const buttons = (
    <div className={styles.options}>
      {current.option.map((text, option) => (
        <LGBtn key={option} outlined={option === 0} height={40} titleSize={15} onTap={() => choose(option)}>
          {text}
        </LGBtn>
      ))}
    </div>
  )
  return (
    <Card title={`${index + 1}/${question.length}`} buttons={buttons}>
      {current.content}
    </Card>
  )
}
