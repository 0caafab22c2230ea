import type { VPConfig } from '@contract/records/wallet'
import { useEffect } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import type { PageProps } from '@/navigation/routeTable'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { VPModel } from '@/services/vip/vpModel'
import { RechargeManager } from '@/services/wallet/rechargeManager'
import { AppBar } from '@/ui/AppBar'
import { ContactCustomerServiceComp } from '@/ui/ContactCustomerServiceComp'
import { HeldView } from '@/ui/HeldView'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { RechargePrivacy } from '@/ui/RechargePrivacy'
import { VPCard } from './VPCard'
import styles from './VPPage.module.css'

interface IVPEquityData {
  /** The number of the text in the configuration, from 1. */
  equityType: number
  icon: string
  /** Fields of the configuration. Their values replace the "%s" in the text, in this order. */
  figures?: (keyof VPConfig)[]
}

const vpEquityList: IVPEquityData[] = [
  { equityType: 1, icon: 'crown' },
  { equityType: 2, icon: 'chat', figures: ['fr_chat', 'chat_sl'] },
  { equityType: 3, icon: 'vid', figures: ['fr_cl'] },
  { equityType: 7, icon: 'vid_sl', figures: ['vid_sl'] },
  { equityType: 4, icon: 'kefu' },
  { equityType: 5, icon: 'stealth' },
  { equityType: 6, icon: 'baoguang' },
]

const VPEquityComp = observer(function VPEquityComp({ equityType, icon, figures = [] }: IVPEquityData) {
  return (
    <div className={styles.perk}>
      <img src={picture(`vp/${icon}`)} alt="" />
      {VPModel.perk(equityType, ...figures)}
    </div>
  )
})

const buyVP = () => RechargeManager.recharge({ id: 0, type: 'VP_RECHARGE', way: 'VP' })

/** The button that buys the membership, or renews it shortly before its end. */
const Purchase = observer(function Purchase() {
  if (!VPModel.isForSale())
    return (
      <div className={styles.running}>
        <b>当前{SystemConfig.VP}权益生效中</b>
        可提前9天进行续期哦
      </div>
    )
  return (
    <div className={styles.buy}>
      <LGBtn height={48} colors={['#ff5f7e', '#ff4a5f']} onTap={buyVP}>
        ¥ {VPModel.price}元/月 {UserModel.isVP() ? '续费' : '立即开通'}
      </LGBtn>
      <RechargePrivacy />
      <p>提示:未成年人或非完全民事行为能力用户未经监护人同意禁止充值消费。若充值遇到问题，请及时联系客服</p>
    </div>
  )
})

/** The VIP membership: its state, its perks, and the button to buy it. */
export default function VPPage({ close }: PageProps) {
  useEffect(() => {
    VPModel.getConfig()
    UserStatusManager.getOtherAccountInfo()
  }, [])
  return (
    <div className={styles.page}>
      <AppBar title={`我的${SystemConfig.VP}`} onBack={() => close()} />
      <div className={styles.head}>
        <VPCard />
      </div>
      <h2 className={styles.title}>----会员权益----</h2>
      <div className={styles.perks} tabIndex={0}>
        <HeldView held={VPModel.config}>
          {() => vpEquityList.map((equity) => <VPEquityComp key={equity.equityType} {...equity} />)}
        </HeldView>
      </div>
      <Purchase />
      <ContactCustomerServiceComp />
    </div>
  )
}
