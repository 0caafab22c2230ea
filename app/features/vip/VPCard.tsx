import { SystemConfig } from '@/core/systemConfig'
import { localText } from '@/core/timeTexts'
import { UserModel } from '@/services/mine/userModel'
import { VPModel } from '@/services/vip/vpModel'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './VPCard.module.css'

/** The VIP membership as a card: its last day, or its price. An offer always shows the price. */
export const VPCard = observer(function VPCard({ isOffer }: { isOffer?: boolean }) {
  const isActive = !isOffer && UserModel.isVP()
  const end = localText(UserModel.userAccountOther?.vp_expire ?? '')
  return (
    <section className={styles.card}>
      <header>
        <h2>Kivora会员</h2>
        {isActive ? '已尊享七大权益' : '开通即享七大权益'}
      </header>
      <hr />
      <p>{isActive ? `${SystemConfig.VP}到期时间:${end}` : VPModel.priceLine}</p>
      {!isActive && !isOffer && <img src={picture('vp/not_open')} alt="未开通" />}
    </section>
  )
})
