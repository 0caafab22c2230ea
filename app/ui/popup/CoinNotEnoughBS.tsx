import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { PopupProps } from '@/navigation/present'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { LGBtn } from '../LGBtn'
import { picture } from '../picture'
import styles from './CoinNotEnoughBS.module.css'

/** Tells that the coins have run out, or soon will in a call. */
export default observer(function CoinNotEnoughBS({
  willRunOut,
  close,
}: PopupProps & { willRunOut: boolean }) {
  // The held balance may be from before the last messages.
  useEffect(() => UserStatusManager.resetAccountInfoNow(), [])
  const missing = willRunOut ? '即将不足' : '不足'
  return (
    <div className={styles.sheet}>
      <h2>您的金豆余额{missing}</h2>
      <p>金豆余额{missing}, 快去获取吧~</p>
      <div className={styles.balance}>
        <img src={picture('common/coin')} alt="" />
        <b>{UserModel.coin ?? 0}</b>
        当前金豆
      </div>
      <LGBtn height={44} titleSize={16} onTap={() => close()}>
        我知道了
      </LGBtn>
    </div>
  )
})
