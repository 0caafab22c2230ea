/*
 * Explains the rule video, shows why the last one was refused if there is a reason, and starts the
 * recording. The address of the recorded video is the result with which the dialog closes.
 */
import type { UserFollowRuleData } from '@contract/records/user'
import type { PopupProps } from '@/navigation/present'
import { CameraPickerUtils } from '@/services/media/cameraPickerUtils'
import { recordVideoSure } from '@/services/media/videoSure'
import { Card, CardBtn } from '@/ui/popup/Card'
import styles from './RuleVideoSureDialog.module.css'

/** Lets the user record a video with a promise to follow the rules. Closes with the address of the video. */
export default function RuleVideoSureDialog({
  data,
  close,
}: PopupProps<string> & { data: UserFollowRuleData }) {
  const record = async () => {
    // If the recording yields no address, the dialog stays open and the user can start again.
    const address = await recordVideoSure(() => CameraPickerUtils.pickForRuleVideoSure(data))
    if (address) close(address)
  }
  return (
    <Card title="遵守平台规则视频认证" tone="dark" buttons={<CardBtn onTap={record}>开始认证</CardBtn>}>
      {data.last_record_reason && (
        <p className={styles.refused}>
          {'      '}上次认证未通过审核,需要重新认证。未通过原因:<em>{data.last_record_reason}</em>
        </p>
      )}
      <strong className={styles.task}>点击按钮开始遵守平台规则视频认证录制,请朗读录制页面提示文字。</strong>
    </Card>
  )
}
