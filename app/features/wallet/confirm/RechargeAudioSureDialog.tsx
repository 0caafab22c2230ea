import type { RechargeRemindData } from '@contract/records/wallet'
import type { PopupProps } from '@/navigation/present'
import { uploadConfirmation } from '@/services/media/uploadConfirmation'
import { VoiceTake } from '@/services/media/voiceTake'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { Card, CardBtn } from '@/ui/popup/Card'
import { useInSight } from '@/ui/shell/useInSight'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './confirm.module.css'
import { SureTexts } from './SureTexts'

/** A sentence that has to be read aloud. Closes with the address of the recording. */
export default observer(function RechargeAudioSureDialog({
  data,
  close,
}: PopupProps<string> & { data: RechargeRemindData }) {
  const take = useScreen(() => new VoiceTake({ shortest: 3, longest: 15 }))
  useInSight((isInSight) => isInSight || take.leave())
  const { file, isRecording, isPlaying } = take
  const [tap] = useRunning(take.tap)
  const [send] = useRunning(async () => {
    const address = await uploadConfirmation(file!, 'VOICE')
    if (address) close(address)
  })
  const icon = file ? (isPlaying ? 'pause' : 'play') : isRecording ? 'stop' : 'voice'
  const label = file ? (isPlaying ? '暂停' : '播放') : isRecording ? '点击完成录制' : '点击开始录制'
  const cancel = () => {
    take.again() // otherwise closing would end the recording with a toast
    close()
  }
  const buttons = (
    <CardBtn outlined width={112} height={36} onTap={cancel}>
      取消
    </CardBtn>
  )
  return (
    <Card buttons={buttons}>
      <SureTexts data={data} />
      <div className={styles.recorder}>
        {file && (
          <button type="button" onClick={take.again}>
            <i>
              <Icon name="refresh" size={20} />
            </i>
            重新录制
          </button>
        )}
        <button type="button" className={styles.main} onClick={() => tap()}>
          <time className={cx(!file && !isRecording && styles.hidden)}>{take.time}</time>
          <i>
            <Icon name={icon} size={30} />
          </i>
          {label}
        </button>
        {file && (
          <button type="button" onClick={() => send()}>
            <i>
              <Icon name="arrow_up" size={20} />
            </i>
            确认上传
          </button>
        )}
      </div>
    </Card>
  )
})
