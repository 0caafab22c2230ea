import type { SuperInviteDayProfitItemRsp } from '@contract/records/agency'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { observer } from '@/ui/observer'
import { PagedRows } from '@/ui/PagedRows'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { useScreen } from '@/ui/useScreen'
import { ProfitFigures } from './ProfitFigures'
import { RangeBar } from './RangeBar'
import { StatisticsState } from './statisticsState'
import styles from './statistics.module.css'

const newState = () =>
  new StatisticsState<SuperInviteDayProfitItemRsp>({
    id: 0,
    keyOf: ({ day }) => day,
    ask: Net.organizeStatDay,
    askForExport: Net.organizeStatDayExport,
    exportSign: '正在导出,请稍后...',
  })

const Day = (row: SuperInviteDayProfitItemRsp) => (
  <div className={styles.space}>
    <article className={styles.card}>
      <ProfitFigures profits={row} />
      <footer>统计日期: {row.day}</footer>
    </article>
  </div>
)

/** What the members of an agent have earned, day by day. */
export default observer(function SuperInviteProfitStatics({ close }: PageProps) {
  const state = useScreen(newState)
  return (
    <>
      <AppBar title="收益积分汇总" onBack={() => close()} />
      <PageBody className={styles.page}>
        <section
          className={styles.totals}
          style={{ backgroundImage: `url(${picture('recharge/apply_img_bg')})` }}
        >
          <ProfitFigures profits={state.totals} isTotal />
          <p>温馨提示:数据统计有20分钟延迟</p>
        </section>
        <RangeBar state={state} />
        <PagedRows list={state.list} render={(row) => <Day {...row} />} />
      </PageBody>
    </>
  )
})
