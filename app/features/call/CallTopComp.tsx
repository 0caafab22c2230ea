import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { EventManager } from '@/core/events'
import type { Call } from '@/services/call/call'
import { CallManager } from '@/services/call/callManager'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { Icon } from '@/ui/Icon'
import { PassingLine } from '@/ui/PassingLine'
import { picture } from '@/ui/picture'
import styles from './CallTopComp.module.css'

interface Props {
  call: Call
  isConnected: boolean
}

/** What the user writes before and during the call costs him too. */
function watchBalance(): () => void {
  UserStatusManager.getAccountInfo()
  return EventManager.on('TIM_CHAT', ({ isSelf, coin }) => {
    if (isSelf && coin) UserStatusManager.resetAccountInfoNow()
  })
}

const Balance = observer(function Balance() {
  useEffect(watchBalance, [])
  return (
    <span className={styles.balance} aria-label="金豆余额">
      <img src={picture('common/coin')} alt="" />
      {UserModel.coin ?? 0}
    </span>
  )
})

/** What lies over every call: the way to the small window, the coins, and what there is to be told. */
export const CallTopComp = observer(function CallTopComp({ call, isConnected }: Props) {
  const { isSoundBlocked, networkText } = call.media
  const notice = isSoundBlocked ? '轻触屏幕开启声音' : networkText
  return (
    <div className={styles.top}>
      <button type="button" className={styles.minimize} aria-label="最小化" onClick={CallManager.minimize}>
        <Icon name="minimize" size={30} />
      </button>
      <Balance />
      {isConnected && call.info.remind && <PassingLine className={styles.remind} text={call.info.remind} />}
      {isConnected && notice && <p className={styles.notice}>{notice}</p>}
    </div>
  )
})
