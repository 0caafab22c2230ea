import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import type { PopupProps } from '@/navigation/present'
import { cx } from '@/ui/cx'
import { LGBtn } from '@/ui/LGBtn'
import { picture } from '@/ui/picture'
import styles from './CoinNotEnoughBS.module.css'

/** Tells the user that the coins do not suffice, or will soon run out in a call, and offers ways to get more. */
export default function CoinNotEnoughBS({ willRunOut, close }: PopupProps & { willRunOut: boolean }) {
  const missing = willRunOut ? '即将不足' : '不足'
  const recharge = () => {
    close()
    void Popup.showRechargeBS('COIN_NOTENOUGH_POPUP')
  }
  const doTasks = () => {
    close()
    void Navigator.push('FU_LI')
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
      {!willRunOut && !SystemConfig.isAuditMode && (
        <div className={cx(styles.card, styles.task)}>
          <img src={picture('mine/task_p')} alt="" />
          <div>
            <b>获取金豆</b>
            完成任务即领免费金豆
          </div>
          <LGBtn width={76} height={32} titleSize={14} colors={['#035aff', '#0088fd']} onTap={doTasks}>
            做任务
          </LGBtn>
        </div>
      )}
    </div>
  )
}
