import type { RechargeRemindData } from '@contract/records/wallet'
import type { PopupProps } from '@/navigation/present'
import { CameraPickerUtils } from '@/services/media/cameraPickerUtils'
import { recordVideoSure } from '@/services/media/videoSure'
import { Card, CardBtns } from '@/ui/popup/Card'
import { SureTexts } from './SureTexts'

/** A sentence that has to be read to the camera. Closes with the address of the video. */
export default function RechargeVideoSureDialog({
  data,
  close,
}: PopupProps<string> & { data: RechargeRemindData }) {
  const record = async () => {
    const address = await recordVideoSure(() => CameraPickerUtils.pickForRechargeVideoSure(data))
    if (address) close(address)
  }
  const buttons = <CardBtns other={['取消', () => close()]} main={['确认', record]} />
  return (
    <Card buttons={buttons}>
      <SureTexts data={data} />
    </Card>
  )
}
