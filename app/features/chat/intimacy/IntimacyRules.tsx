import { formatReal } from '@/core/text'
import type { PopupProps } from '@/navigation/present'
import { Icon } from '@/ui/Icon'
import styles from './IntimacyRules.module.css'

/** How the intimacy grows. */
export default function IntimacyRules({ rate, close }: PopupProps & { rate: number }) {
  return (
    <div className={styles.card}>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => close()}>
        <Icon name="close" size={20} />
      </button>
      <h2>倾诉值升级攻略</h2>
      <h3>倾诉值计算</h3>
      <p>每消费1金豆,倾诉值增加{formatReal(rate)}℃,赠送礼物消耗不计</p>
      <h3>倾诉值升级攻略</h3>
      <p>1、用户产生消费行为,即可增加倾诉值;消费行为包括:私聊消息、音视频通话</p>
      <p>2、不同等级开放不同特权,价格随倾诉值调整</p>
      <p>3、双方未认证时,私聊消息和音视频通话不会随着消费的增加而上涨</p>
    </div>
  )
}
