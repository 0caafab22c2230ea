import { LONGEST_INTRO, LONGEST_NICKNAME } from '@contract/limits'
import type { KeyboardEvent } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { Begun } from '@/services/begun'
import { editProfile, type ProfileKey, profileValue } from '@/services/mine/editProfile'
import { tellFailure } from '@/services/tellFailure'
import { limitedText } from '@/ui/limitedText'
import { observer } from '@/ui/observer'
import { Card, CardBtns } from '@/ui/popup/Card'
import { useBackKey } from '@/ui/shell/useLayer'
import styles from './EditDialog.module.css'

interface Props extends PopupProps {
  field: ProfileKey
  label: string
}

const begun = new Begun<Partial<Record<ProfileKey, string>>>({})

/** Lets the user change the nickname or the introduction. If the server refuses the text, it stays in the field. */
export default observer(function EditDialog({ field, label, close }: Props) {
  const text = begun.value[field] ?? String(profileValue(field) ?? '')
  const write = (text: string) => begun.write({ [field]: text })
  const leave = () => {
    begun.forget()
    close()
  }
  useBackKey(() => {
    leave()
    return true
  })
  const save = async () => {
    try {
      await editProfile(field, text)
      Toast.show('修改成功')
      // A newer text is kept: the user may have opened the popup again meanwhile.
      if (begun.value[field] === text) begun.forget()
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
    // The enter key closes the keyboard instead of starting a new line.
    onKeyDown(event: KeyboardEvent<HTMLElement>) {
      if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
      event.preventDefault()
      event.currentTarget.blur()
    },
  } as const
  const buttons = <CardBtns other={['取消', leave]} main={['确认', save]} />
  return (
    <Card title={`设置${label}`} buttons={buttons}>
      {field === 'nickname' ? (
        <input type="text" {...common} {...limitedText(LONGEST_NICKNAME, write)} />
      ) : (
        <textarea rows={5} {...common} {...limitedText(LONGEST_INTRO, write)} />
      )}
    </Card>
  )
})
