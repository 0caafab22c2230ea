import type { VideoFlipPushSignal } from '@contract/records/signals'
import { when } from 'mobx'
import { useEffect } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Toast } from '@/navigation/toast'
import { CallManager } from '@/services/call/callManager'
import { requestForPlacing } from '@/services/call/devices'
import { tellCallFailure } from '@/services/call/tellCallFailure'
import { isOutdated } from '@/services/match/callOffers'
import { VideoFlipManager } from '@/services/match/videoFlipManager'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { useShield } from '@/ui/shell/useShield'
import { usePicked, UserPick } from './UserPick'
import styles from './UserPick.module.css'

interface Props extends PopupProps {
  offer: VideoFlipPushSignal
}

/** Lets a man call several women at the same time. The first who answers gets the call. */
export default observer(function VideoFlipPopup({ offer, close }: Props) {
  const { dialOut, isCalling } = VideoFlipManager
  const [picked, flip] = usePicked(dialOut?.ids ?? offer.list.map(({ id }) => id))
  useEffect(() => when(() => CallManager.call !== null || isOutdated(offer), close), [offer, close])
  // During a call, the same button cancels it. The second tap of a double tap must not do that.
  useShield(isCalling)
  const call = async () => {
    if (isCalling) return VideoFlipManager.end()
    try {
      await requestForPlacing(true)
    } catch (error) {
      return tellCallFailure(error)
    }
    if (picked.length === 0) return Toast.show('至少选择一个用户哦', 'center')
    // Not awaited, so that the button can cancel the call.
    if (!CallManager.isBusy()) void VideoFlipManager.call(offer, picked).catch(tellCallFailure)
  }
  const price = offer.coin === 0 ? '免费体验' : `${offer.coin}金豆/分钟`
  return (
    <UserPick
      title="视频速配"
      people={offer.list}
      picked={picked}
      onFlip={isCalling ? undefined : flip}
      onClose={close}
    >
      <p className={styles.price}>{isCalling ? '正在给上述勾选用户拨打视频...' : price}</p>
      <LGBtn width={223} height={40} onTap={call}>
        {isCalling ? '取消拨打' : '一键拨打'}
      </LGBtn>
    </UserPick>
  )
})
