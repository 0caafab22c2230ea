import type { ItemListChild, ItemOwnListChild } from '@contract/records/wallet'
import { makeAutoObservable } from 'mobx'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { type ItemKind, ItemManager } from '@/services/mall/itemManager'
import { ownedNow, termOf, timeLeft, wear } from '@/services/mall/market'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { tellFailure } from '@/services/tellFailure'
import { AppBar } from '@/ui/AppBar'
import { LoadingPage } from '@/ui/LoadingPage'
import { NullDataView } from '@/ui/NullDataView'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { SmallButton } from '@/ui/SmallButton'
import { TabTitles } from '@/ui/TabTitles'
import { useScreen } from '@/ui/useScreen'
import { ItemPicture } from './ItemPicture'
import styles from './Market.module.css'

const TABS: { kind: ItemKind; title: string }[] = [
  { kind: 'avatar_frame', title: '头像装饰' },
  { kind: 'bubble', title: '炫彩气泡' },
]

class MarketState {
  tab = 0
  /** The time when the page was opened or last used. Items that had expired by that time are for sale again. */
  drawnAt = Date.now()
  #isWearing = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get kind(): ItemKind {
    return TABS[this.tab]!.kind
  }

  start(): void {
    UserStatusManager.getAccountInfo()
    this.load()
  }

  load(): void {
    ItemManager.getList().catch(() => {})
    ItemManager.getOwn().catch(() => {})
  }

  show(tab: number): void {
    this.tab = tab
  }

  buy(item: ItemListChild): void {
    this.drawnAt = Date.now()
    // If the balance is not known yet, the server checks it.
    if ((UserModel.coin ?? Infinity) < item.price) Toast.show('金豆不足', 'bottom')
    else void Popup.showBuyItemPopup(this.kind, item)
  }

  async use(kind: ItemKind, owned: ItemOwnListChild): Promise<void> {
    if (this.#isWearing) return
    this.drawnAt = Date.now()
    if (!ownedNow(owned.item_id)) return Toast.show('已超过使用期限, 请重新购买', 'bottom')
    this.#isWearing = true
    try {
      await wear(kind, owned)
    } catch (error) {
      tellFailure(error)
      ItemManager.resetOwnData()
    }
    this.#isWearing = false
  }
}

interface Props {
  state: MarketState
  item: ItemListChild
}

const Item = observer(function Item({ state, item }: Props) {
  const { kind, drawnAt, buy, use } = state
  const owned = ownedNow(item.id, drawnAt)
  const isWorn = UserModel.userInfo?.[kind] === item.id
  const term = item.expire_day === 0 ? termOf(item) : `有效期: ${termOf(item)}`
  return (
    <li className={styles.item}>
      <ItemPicture kind={kind} item={item} size={48} />
      <div className={styles.text}>
        <b>{item.name}</b>
        <p>{owned ? timeLeft(owned, drawnAt) : term}</p>
      </div>
      {!owned && (
        <div className={styles.sale}>
          <span className={styles.price}>
            <img src={picture('common/coin')} alt="金豆" />
            {item.price}
          </span>
          <SmallButton onTap={() => buy(item)}>购买</SmallButton>
        </div>
      )}
      {owned && isWorn && <span className={styles.worn}>正在使用</span>}
      {owned && !isWorn && <SmallButton onTap={() => use(kind, owned)}>使用</SmallButton>}
    </li>
  )
})

const Items = observer(function Items({ state }: { state: MarketState }) {
  const { catalogue, own } = ItemManager
  if (!catalogue.value || !own.value)
    return <LoadingPage onRetry={catalogue.hasFailed || own.hasFailed ? state.load : undefined} />
  const items = catalogue.value[state.kind]
  if (items.length === 0) return <NullDataView />
  return (
    <PageBody key={state.kind}>
      <ul className={styles.items}>
        {items.map((item) => (
          <Item key={item.id} state={state} item={item} />
        ))}
      </ul>
    </PageBody>
  )
})

/** The mall: sells avatar frames and chat bubbles, and lets the user wear them. */
export default observer(function Market({ close }: PageProps) {
  const state = useScreen(() => new MarketState())
  return (
    <>
      <AppBar title="Kivora商城" onBack={() => close()} />
      <TabTitles titles={TABS.map(({ title }) => title)} index={state.tab} onTap={state.show} />
      <Items state={state} />
    </>
  )
})
