import { useState } from 'react'
import { mobileHide } from '@/core/text'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import type { Deletion } from '@/services/settings/deletion'
import { PinField } from '@/ui/PinField'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './LogOffWithCodePopup.module.css'
import { SkipWait, WARNING } from './SkipWait'

interface Props extends PopupProps<Deletion> {
  /** The bound number, which the code was sent to. */
  phone: string
}

/** The last confirmation of a deletion, with the code from the bound phone. */
export default function LogOffWithCodePopup({ phone, close }: Props) {
  const [code, setCode] = useState('')
  const [isAtOnce, setAtOnce] = useState(false)
  const confirm = () => (code ? close({ code, isAtOnce }) : Toast.show('请输入验证码~', 'bottom'))
  return (
    <Card title="填写验证码" buttons={<CardBtn onTap={confirm}>确定</CardBtn>} note={WARNING}>
      已给您绑定手机号发送验证码
      <p className={styles.phone}>{mobileHide(phone)}</p>
      <PinField name="验证码" value={code} onChange={setCode} />
      <SkipWait isOn={isAtOnce} onChange={setAtOnce} />
    </Card>
  )
}
