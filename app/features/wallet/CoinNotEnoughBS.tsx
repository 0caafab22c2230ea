import { Popup } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { LGBtn } from '@/ui/LGBtn'
import { picture } from '@/ui/picture'
import styles from './CoinNotEnoughBS.module.css'

/** Tells that the coins have run out, or soon will in a call, and leads to more. */
export default function CoinNotEnoughBS({ willRunOut, close }: PopupProps & { willRunOut: boolean }) {
  const missing = willRunOut ? '即将不足' : '不足'
  const recharge = () => {
    close()
    void Popup.showRechargeBS('COIN_NOTENOUGH_POPUP')
  }
  return (
    <div className={styles.sheet}>
      <h2>您的金豆余额{missing}</h2>
      <p>金豆余额{missing}, 快去获取吧~</p>
      <div className={styles.card}>
        <img src={picture('mine/recharge_p')} alt="" />
        <div>
          <b>立即充值</b>
          现在充值立享更多优惠
        </div>
        <LGBtn width={76} height={32} titleSize={14} colors={['#ff5269', '#ff8263']} onTap={recharge}>
          去充值
        </LGBtn>
      </div>
    </div>
  )
}
