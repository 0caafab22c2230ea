import { CallCategory } from '@contract/codes'
import { useEffect } from 'react'
import type { RechargeWayEnum } from '@/core/enums'
import { EventManager } from '@/core/events'
import { Popup } from '@/navigation/popup'
import type { Call } from '@/services/call/call'
import { CallManager } from '@/services/call/callManager'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { PassingLine } from '@/ui/PassingLine'
import { picture } from '@/ui/picture'
import styles from './CallTopComp.module.css'

interface Props {
  call: Call
  isConnected: boolean
}

/** Fetches the balance, now and after each message for which the user has paid. Returns a function that ends this. */
function watchBalance(): () => void {
  UserStatusManager.getAccountInfo()
  return EventManager.on('TIM_CHAT', ({ isSelf, coin }) => {
    if (isSelf && coin) UserStatusManager.resetAccountInfoNow()
  })
}

/** Names the kind of call from which a recharge is started, for the reports to the server. */
function rechargeWayOf({ info, isVideo, isGrab }: Call): RechargeWayEnum {
  if (isGrab) return isVideo ? 'VIDEO_GRAB_CALL' : 'VOICE_GRAB_CALL'
  if (info.category === CallCategory.WALL) return isVideo ? 'VIDEO_YH_CALL' : 'VOICE_YH_CALL'
  if (info.category === CallCategory.OFFER) return isVideo ? 'VIDEO_POPUP_CALL' : 'VOICE_POPUP_CALL'
  return isVideo ? 'VIDEO_CALL' : 'VOICE_CALL'
}

/** The user's coins. A tap opens a sheet to buy more, while the call goes on. */
const Balance = observer(function Balance({ call }: { call: Call }) {
  useEffect(watchBalance, [])
  return (
    <button
      type="button"
      className={styles.balance}
      aria-label={`${UserModel.coin ?? 0}充值 金豆`}
      onClick={() => void Popup.showRechargeBS(rechargeWayOf(call))}
    >
      <img src={picture('common/coin')} alt="" />
      {UserModel.coin ?? 0}
      <span className={styles.recharge}>充值</span>
    </button>
  )
})

/** The top of every call: the button for the small window, the balance, and notices. */
export const CallTopComp = observer(function CallTopComp({ call, isConnected }: Props) {
  const { isSoundBlocked, networkText } = call.media
  const notice = isSoundBlocked ? '轻触屏幕开启声音' : networkText
  return (
    <div className={styles.top}>
      <button type="button" className={styles.minimize} aria-label="最小化" onClick={CallManager.minimize}>
        <Icon name="minimize" size={30} />
      </button>
      <Balance call={call} />
      {isConnected && call.info.remind && <PassingLine className={styles.remind} text={call.info.remind} />}
      {isConnected && notice && <p className={styles.notice}>{notice}</p>}
    </div>
  )
})
