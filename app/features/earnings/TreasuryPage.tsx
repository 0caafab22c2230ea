import { AwardKind } from '@contract/codes'
import type { CoinPoolCarveupRsp, CoinPoolRankItem, CoinPoolRsp } from '@contract/records/tasks'
import { makeAutoObservable, reaction } from 'mobx'
import { useCallback, useState } from 'react'
import { byPageNumber, PagedList } from '@/core/pagedList'
import { StaleReply } from '@/core/net/failures'
import { formatReal } from '@/core/text'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { carveUp, CoinPool, type PoolState, poolStateOf } from '@/services/earnings/coinPool'
import { Net } from '@/services/net'
import { inTurn } from '@/services/tasks/inTurn'
import { tellFailure } from '@/services/tellFailure'
import { Announcement } from '@/ui/Announcement'
import { FloatingBack } from '@/ui/FloatingBack'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PagedRows } from '@/ui/PagedRows'
import { picture } from '@/ui/picture'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import { type PoolKind, poolKind, ruleText, toMoneyStr, winnerLine } from './poolTexts'
import { PoolConditions } from './PoolConditions'
import styles from './TreasuryPage.module.css'

const PAGE_LENGTH = 10
/** The moving line names this many winners, one after the other. */
const ANNOUNCED = 10

const titles: Record<PoolState, string> = { waiting: '金库待开启', open: '金库开启中', closed: '金库已关闭' }

/** A user may win the same amount several times. `repeat` counts the equal rows above this one on its page. */
type Winner = CoinPoolRankItem & { repeat: number }

const tellApart = (page: CoinPoolRankItem[]): Winner[] =>
  page.map((winner, index) => {
    const isSame = ({ id, num }: CoinPoolRankItem) => id === winner.id && num === winner.num
    return { ...winner, repeat: page.slice(0, index).filter(isSame).length }
  })

class TreasuryState {
  readonly kind = poolKind()
  /** The winners of last week's pool. The first page comes with the pool itself. */
  readonly winners = new PagedList<Winner>({
    // Not by place: if somebody wins meanwhile, the next page begins with a winner who is listed already.
    keyOf: ({ id, num, repeat }) => `${id}_${num}_${repeat}`,
    load: byPageNumber(PAGE_LENGTH, async (page) =>
      tellApart(page === 1 ? CoinPool.value!.rank_list : (await Net.coinPoolRank({ page })).list),
    ),
  })
  dispose = () => {}

  constructor() {
    makeAutoObservable(this, { kind: false, winners: false, dispose: false }, { autoBind: true })
  }

  start(): void {
    CoinPool.look()
    this.dispose = reaction(
      () => CoinPool.value,
      (pool) => pool && void this.winners.refresh(),
      { fireImmediately: true },
    )
  }

  /**
   * Takes a share of the pool, and then fetches the number of shares that are left. Until that has come, the button is
   * disabled.
   */
  async carve(): Promise<void> {
    try {
      this.#tell(await carveUp())
    } catch (error) {
      return tellFailure(error)
    }
    await CoinPool.ask().catch((error) => {
      if (error instanceof StaleReply) return
      CoinPool.clear()
      CoinPool.look()
    })
  }

  #tell(share: CoinPoolCarveupRsp | null): void {
    if (!share) return Toast.show('网络不稳定,请查看瓜分次数和余额确认结果', 'center')
    const { isFemale, unit } = this.kind
    const num = isFemale ? share.award_score : share.award_coin
    if (num === 0) return Toast.show(`很遗憾, 本周未瓜分到${unit}`, 'bottom')
    const award = isFemale ? { num: formatReal(num), type: AwardKind.POINTS } : { num, type: AwardKind.COINS }
    inTurn(() => Popup.showAwardsPopup({ title: '成功瓜分上周金库', type: 2, list: [award] }))
  }
}

const Amount = ({ label, amount }: { label: string; amount: number }) => (
  <>
    <span className={styles.pill}>{label}</span>
    <b className={styles.amount}>{toMoneyStr(amount)}</b>
  </>
)

/** The latest winners, one after the other. */
function News({ winners, kind }: { winners: CoinPoolRankItem[]; kind: PoolKind }) {
  const [turn, setTurn] = useState(0)
  const next = useCallback(() => setTurn((last) => last + 1), [])
  const shown = winners.slice(0, ANNOUNCED)
  return (
    <div className={styles.news}>
      <Announcement key={turn} text={winnerLine(shown[turn % shown.length]!, kind)} onPassed={next} />
    </div>
  )
}

/** The button that takes a share of the open pool, or the reason why the user cannot take one. */
function Carve({ pool, onTap }: { pool: CoinPoolRsp; onTap: () => Promise<void> }) {
  const [tap, isRunning] = useRunning(onTap)
  if (pool.can_carve_up === 1)
    return (
      <button type="button" className={styles.carve} disabled={isRunning} onClick={() => tap()}>
        立即瓜分
        <small>剩余{pool.carve_up_num}次</small>
      </button>
    )
  if (pool.can_carve_up === 2) return <p className={styles.done}>本周已瓜分</p>
  return pool.can_carve_up === 0 ? <p className={styles.done}>本周无瓜分资格</p> : null
}

const Pool = observer(function Pool({ state, pool }: { state: TreasuryState; pool: CoinPoolRsp }) {
  const { kind, winners, carve } = state
  const poolState = poolStateOf(pool)
  return (
    <>
      <section className={styles.card}>
        <div className={styles.inner}>
          <Amount label={`本周累积${kind.unit}`} amount={pool.num} />
          <p>下周一 12:00 开始瓜分{kind.unit}</p>
        </div>
      </section>
      <section className={styles.card}>
        <h2 className={styles[poolState]}>{titles[poolState]}</h2>
        <div className={styles.inner}>
          {winners.items.length > 0 && <News winners={winners.items} kind={kind} />}
          <Amount label={`上周金库累计${kind.unit}`} amount={pool.last_num} />
        </div>
        {poolState === 'open' && <Carve pool={pool} onTap={carve} />}
      </section>
      <section className={styles.card}>
        <h2>获奖用户</h2>
        <div className={styles.winners} tabIndex={0}>
          <PagedRows
            list={winners}
            empty="暂无排行～"
            render={(winner) => (
              <p className={styles.winner}>
                <img src={picture('blindBox/laba')} alt="" />
                {winnerLine(winner, kind)}
              </p>
            )}
          />
        </div>
      </section>
      <section className={styles.rules}>
        <h2>活动规则</h2>
        <p>{ruleText(pool, kind)}</p>
      </section>
      <PoolConditions pool={pool} kind={kind} />
    </>
  )
})

/** Shows this week's pool, which is still growing, and last week's, from which users take shares. */
export default observer(function TreasuryPage({ close }: PageProps) {
  const state = useScreen(() => new TreasuryState())
  const { value, hasFailed } = CoinPool
  return (
    <>
      <main className={styles.page} tabIndex={0}>
        <img className={styles.title} src={picture('treasury/title')} alt="瓜分金库" />
        {value ? (
          <Pool state={state} pool={value} />
        ) : (
          <div className={styles.loading}>
            <LoadingPage onRetry={hasFailed ? CoinPool.look : undefined} />
          </div>
        )}
      </main>
      <FloatingBack onBack={() => close()} />
    </>
  )
})
