import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { ChatDialogInfoModel } from '@/services/chat/chatDialogInfoModel'
import { DialogInfos } from '@/services/chat/dialogInfos'
import { Net } from '@/services/net'
import { PersonalUserInfoData } from '@/services/personal/personalUserInfoData'
import { tellFailure } from '@/services/tellFailure'
import { limitedText } from '@/ui/limitedText'
import { Card, CardBtns } from '@/ui/popup/Card'
import styles from './SetRemarkPopup.module.css'

const LONGEST = 14

async function save(userId: number, remark: string): Promise<void> {
  try {
    await DialogInfos.change(userId, { remark }, () => Net.setRemark({ to_user_id: userId, remark }))
    PersonalUserInfoData.change(userId, { remark })
    Toast.show('设置成功')
  } catch (error) {
    tellFailure(error)
  }
}

/** Gives somebody a name that only the user sees. An empty one brings the nickname back. */
export default function SetRemarkPopup({ userId, close }: PopupProps<boolean> & { userId: number }) {
  const [initial] = useState(() => {
    const info = ChatDialogInfoModel.getInfoByUserId(userId)
    return info?.remark.trim() ? info.remark : (info?.nickname ?? '')
  })
  const [text, setText] = useState(initial)
  const confirm = () => {
    close(true)
    if (text !== initial) void save(userId, text)
  }
  const buttons = <CardBtns other={['取消', () => close(false)]} main={['确定', confirm]} />
  return (
    <Card title="设置备注名" buttons={buttons}>
      <input
        type="text"
        className={styles.field}
        placeholder="请输入备注名"
        enterKeyHint="done"
        value={text}
        {...limitedText(LONGEST, setText)}
        onKeyDown={(event) => event.key === 'Enter' && !event.nativeEvent.isComposing && confirm()}
      />
    </Card>
  )
}
