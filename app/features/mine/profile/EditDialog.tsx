import { type KeyboardEvent, useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { editProfile, type ProfileKey, profileValue } from '@/services/mine/editProfile'
import { tellFailure } from '@/services/tellFailure'
import { limitedText } from '@/ui/limitedText'
import { Card, CardBtns } from '@/ui/popup/Card'
import { useBackKey } from '@/ui/shell/useLayer'
import styles from './EditDialog.module.css'

interface Props extends PopupProps {
  field: ProfileKey
  label: string
}

const NICKNAME_LENGTH = 6
const INTRO_LENGTH = 64

/** The user writes a new name or a new introduction. What the server refuses stays here to be changed. */
export default function EditDialog({ field, label, close }: Props) {
  const [text, setText] = useState(() => String(profileValue(field) ?? ''))
  useBackKey(() => {
    close()
    return true
  })
  const save = async () => {
    try {
      await editProfile(field, text)
      Toast.show('修改成功')
      close()
    } catch (error) {
      tellFailure(error)
    }
  }
  const common = {
    className: styles.field,
    value: text,
    placeholder: `请输入${label}`,
    enterKeyHint: 'done',
    // One paragraph: the return key ends the writing.
    onKeyDown(event: KeyboardEvent<HTMLElement>) {
      if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
      event.preventDefault()
      event.currentTarget.blur()
    },
  } as const
  const buttons = <CardBtns other={['取消', () => close()]} main={['确认', save]} />
  return (
    <Card title={`设置${label}`} buttons={buttons}>
      {field === 'nickname' ? (
        <input type="text" {...common} {...limitedText(NICKNAME_LENGTH, setText)} />
      ) : (
        <textarea rows={5} {...common} {...limitedText(INTRO_LENGTH, setText)} />
      )}
    </Card>
  )
}
