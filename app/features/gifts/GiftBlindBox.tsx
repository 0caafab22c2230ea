import type { BlindBoxRankItem } from '@contract/records/gifts'
import type { PageProps } from '@/navigation/routeTable'
import { Announcement } from '@/ui/Announcement'
import { FloatingBack } from '@/ui/FloatingBack'
import { KivImg } from '@/ui/KivImg'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PagedRows } from '@/ui/PagedRows'
import { picture } from '@/ui/picture'
import { useScreen } from '@/ui/useScreen'
import { BlindBoxState, luckyNames } from './blindBoxState'
import { BlindBoxRules } from './BlindBoxRules'
import styles from './GiftBlindBox.module.css'
import { PrizeCarousel } from './PrizeCarousel'

interface Props {
  state: BlindBoxState
}

const Tabs = observer(function Tabs({ state }: Props) {
  const { boxList, curBoxId, switchBox } = state
  return (
    <div className={styles.tabs} role="tablist">
      {boxList.map(({ id, name, icon }) => (
        <button
          key={id}
          type="button"
          role="tab"
          aria-selected={id === curBoxId}
          onClick={() => switchBox(id)}
        >
          <KivImg url={icon} width={41} height={41} hideLoading />
          <span style={{ backgroundImage: `url(${picture('blindBox/titlebg')})` }}>{name}</span>
        </button>
      ))}
    </div>
  )
})

function AwardTip({ row }: { row: BlindBoxRankItem }) {
  const { receiver, gift } = luckyNames(row)
  return (
    <p className={styles.award}>
      恭喜 <b>【{receiver}】</b> 拆出稀有礼物<b>{gift}</b>1个
    </p>
  )
}

const LuckyList = observer(function LuckyList({ state }: Props) {
  const { rankList } = state
  return (
    <section className={styles.lucky}>
      <h2>幸运榜单</h2>
      <div className={styles.rows} tabIndex={0}>
        <PagedRows
          key={state.curBoxId}
          list={rankList}
          render={(row) => <AwardTip row={row} />}
          empty="暂无排行～"
        />
      </div>
    </section>
  )
})

const Box = observer(function Box({ state }: Props) {
  const { info, prizes, hasFailed, load, announced, playNextRank, curBoxId } = state
  if (!info) return <LoadingPage onRetry={hasFailed ? () => void load() : undefined} />
  const names = announced && luckyNames(announced)
  return (
    <div key={curBoxId} className={styles.box}>
      <div className={styles.news}>
        {names && (
          <Announcement
            key={state.rankIndex}
            text={`恭喜【${names.receiver}】拆出稀有礼物${names.gift}1个`}
            onPassed={playNextRank}
          />
        )}
      </div>
      {prizes.length > 0 && <PrizeCarousel gifts={prizes.map(({ gift }) => gift)} />}
      <div className={styles.chest}>
        <KivImg url={info.icon} width={178} height={178} hideLoading />
        <h1>{info.title}</h1>
      </div>
      <LuckyList state={state} />
      <BlindBoxRules>
        <table className={styles.odds}>
          <thead>
            <tr>
              <th>奖品</th>
              <th>金豆价值</th>
              <th>综合概率(千分制)</th>
            </tr>
          </thead>
          <tbody>
            {prizes.map(({ gift, rate }) => (
              <tr key={gift.id}>
                <td>{gift.name}</td>
                <td>{gift.price}</td>
                <td>{rate}</td>
              </tr>
            ))}
          </tbody>
        </table>
      </BlindBoxRules>
    </div>
  )
})

/** The blind boxes: what they may hold and how likely, who was lucky, and the rules. */
export default observer(function GiftBlindBox({ args: boxId, close }: PageProps<number>) {
  const state = useScreen(() => new BlindBoxState(boxId))
  return (
    <>
      <main className={styles.page}>
        <Tabs state={state} />
        <Box state={state} />
      </main>
      <FloatingBack onBack={() => close()} />
    </>
  )
})
