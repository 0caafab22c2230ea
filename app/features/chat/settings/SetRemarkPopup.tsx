import { LONGEST_REMARK } from '@contract/limits'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { Begun } from '@/services/begun'
import { ChatDialogInfoModel } from '@/services/chat/chatDialogInfoModel'
import { DialogInfos } from '@/services/chat/dialogInfos'
import { Net } from '@/services/net'
import { PersonalUserInfoData } from '@/services/personal/personalUserInfoData'
import { tellFailure } from '@/services/tellFailure'
import { limitedText } from '@/ui/limitedText'
import { observer } from '@/ui/observer'
import { Card, CardBtns } from '@/ui/popup/Card'
import { useBackKey } from '@/ui/shell/useLayer'
import styles from './SetRemarkPopup.module.css'

/** The name that the user has begun to write, and for whom. Kept until the server has it, or the user cancels. */
const begun = new Begun<{ userId: number; remark: string } | null>(null)

async function save({ userId, remark }: { userId: number; remark: string }): Promise<void> {
  await DialogInfos.change(userId, { remark }, () => Net.setRemark({ to_user_id: userId, remark }))
  PersonalUserInfoData.change(userId, { remark })
}

/** Gives a person a name that only the user sees. An empty name brings the nickname back. */
export default observer(function SetRemarkPopup({ userId, close }: PopupProps<boolean> & { userId: number }) {
  const info = ChatDialogInfoModel.getInfoByUserId(userId)
  const stored = info?.remark.trim() ? info.remark : (info?.nickname ?? '')
  const text = begun.value?.userId === userId ? begun.value.remark : stored
  const confirm = () => {
    close(true)
    if (text === stored) return begun.forget()
    begun
      .handIn(() => save({ userId, remark: text }))
      .then(() => Toast.show('设置成功'))
      .catch(tellFailure)
  }
  const leave = () => {
    begun.forget()
    close(false)
  }
  useBackKey(() => {
    leave()
    return true
  })
  const buttons = <CardBtns other={['取消', leave]} main={['确定', confirm]} />
  return (
    <Card title="设置备注名" buttons={buttons}>
      <input
        type="text"
        className={styles.field}
        placeholder="请输入备注名"
        enterKeyHint="done"
        value={text}
        {...limitedText(LONGEST_REMARK, (remark) => begun.write({ userId, remark }))}
        onKeyDown={(event) => event.key === 'Enter' && !event.nativeEvent.isComposing && confirm()}
      />
    </Card>
  )
})
