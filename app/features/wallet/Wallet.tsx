import type { BannerItem } from '@contract/records/config'
import { makeAutoObservable } from 'mobx'
import { ReportEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { ReportManager } from '@/services/main/reportManager'
import { ServerJumpManager } from '@/services/main/serverJumpManager'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { RechargeData } from '@/services/wallet/rechargeData'
import { RechargeManager } from '@/services/wallet/rechargeManager'
import { AppBar } from '@/ui/AppBar'
import { Banners } from '@/ui/Banners'
import { ContactCustomerServiceComp } from '@/ui/ContactCustomerServiceComp'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { PassingLine } from '@/ui/PassingLine'
import { picture } from '@/ui/picture'
import { RechargePrivacy } from '@/ui/RechargePrivacy'
import { useScreen } from '@/ui/useScreen'
import { RechargeItemView } from './RechargeItemView'
import styles from './Wallet.module.css'

const ROUTE = '1'
const WEB_PAGE = '2'
const UNSEEN = '1'

function jump(type: unknown, target: string | null | undefined): void {
  if (target && [ROUTE, WEB_PAGE].includes(String(type))) ServerJumpManager.openLink(type, target)
}

class WalletState {
  /** The id of the chosen package; 0 for none. */
  chosen = 0
  #isOpen = true

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  start(): void {
    UserStatusManager.getAccountInfo()
    ReportManager.report(ReportEnum.RECHARGE_PAGE)
    void this.load()
  }

  dispose(): void {
    this.#isOpen = false
  }

  async load(): Promise<void> {
    const offer = await RechargeData.offer.get().catch(() => null)
    // Stored data may have been shown meanwhile, so the user may already have opened something else.
    const isInSight = this.#isOpen && Navigator.topName === 'WALLET' && !layers.isPopupShowing
    if (offer && isInSight && !SystemConfig.isAuditMode) this.offerFirstPacks()
  }

  select(id: number): void {
    this.chosen = id
  }

  offerFirstPacks(): void {
    const packs = RechargeData.offer.value?.first_recharge ?? []
    if (packs.length > 0) void Popup.showFirstRechargePopup(packs, 'RECHARGE_PAGE')
  }

  openBanner({ jump_type, jump_uri }: BannerItem): void {
    if (String(jump_type) === ROUTE && jump_uri === 'FIRST_RECHARGE_POPUP') this.offerFirstPacks()
    else jump(jump_type, jump_uri)
  }

  openOffer(): void {
    const { jump_type, jump_uri } = RechargeData.offer.value!.active_recharge
    RechargeData.setPoint()
    jump(jump_type, jump_uri)
  }

  recharge(): Promise<unknown> | void {
    if (this.chosen === 0) return Toast.show('请选择充值项哦', 'center')
    return RechargeManager.recharge({ id: this.chosen, type: 'NORMAL_RECHARGE', way: 'RECHARGE_PAGE' })
  }
}

const Balance = observer(function Balance() {
  return (
    <section className={styles.balance}>
      <img src={picture('common/coin')} alt="" />
      <span>
        金豆余额: <b>{UserModel.coin ?? 0}</b>
      </span>
    </section>
  )
})

/** The user's coins, and the packages to buy more. */
export default observer(function Wallet({ close }: PageProps) {
  const state = useScreen(() => new WalletState())
  const { value: offer, hasFailed } = RechargeData.offer
  const { desc, point } = offer?.active_recharge ?? {}
  const banners = SystemConfig.isAuditMode ? [] : (offer?.banner ?? [])
  return (
    <>
      <AppBar title="我的钱包" onBack={() => close()}>
        <button type="button" onClick={() => void Navigator.push('COIN_RECORD')}>
          金豆记录
        </button>
      </AppBar>
      {offer ? (
        <PageBody className={styles.page}>
          <PassingLine className={styles.warning} text={SystemConfig.getWarningTip} />
          <Balance />
          {banners.length > 0 && <Banners banners={banners} onTap={state.openBanner} />}
          <div className={styles.choose}>
            选择充值金额
            {desc && (
              <button type="button" className={styles.offer} onClick={state.openOffer}>
                {desc}
                {point === UNSEEN && <i />}
              </button>
            )}
          </div>
          <div className={styles.items}>
            <RechargeItemView chosen={state.chosen} onSelect={state.select} />
          </div>
          <div className={styles.buy}>
            <LGBtn height={48} onTap={state.recharge}>
              立即充值
            </LGBtn>
            <RechargePrivacy />
          </div>
          <p className={styles.notice}>
            提示:未成年人或非完全民事行为能力用户未经监护人同意禁止充值消费。若充值遇到问题，请及时联系客服
          </p>
          <ContactCustomerServiceComp />
        </PageBody>
      ) : (
        <LoadingPage onRetry={hasFailed ? () => void state.load() : undefined} />
      )}
    </>
  )
})
