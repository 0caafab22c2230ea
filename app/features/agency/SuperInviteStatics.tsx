import type { SuperInviteStatRsp } from '@contract/records/agency'
import type { ReactNode } from 'react'
import { formatReal } from '@/core/text'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { SuperInvite } from '@/services/agency/superInvite'
import { AppBar } from '@/ui/AppBar'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { useLongPress } from '@/ui/useLongPress'
import { useScreen } from '@/ui/useScreen'
import { CopiedNumber } from './CopiedNumber'
import styles from './SuperInviteStatics.module.css'

const Tile = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className={styles.tile}>
    <b>{children}</b>
    <span>{label}</span>
  </div>
)

const openDays = () => void Navigator.push('SUPER_INVITE_PROFIT_STATISTICS')
const openMembers = () => void Navigator.push('SUPER_INVITE_CHILD_MEMBER', 0)

function Overview({ data }: { data: SuperInviteStatRsp }) {
  const press = useLongPress(SuperInvite.showMore)
  return (
    <>
      <section className={styles.agent}>
        <KivImg url={data.avatar} width={72} height={72} radius={12} className={styles.avatar} />
        <h2>{data.nickname}</h2>
        <CopiedNumber number={data.show_number} />
        <img className={styles.badge} src={picture('homePage/rich')} alt="" />
      </section>
      <div className={styles.tiles}>
        <Tile label="当前在线">{data.current_online}</Tile>
        <button type="button" onClick={openMembers}>
          <Tile label="成员数>>">{data.total_member}</Tile>
        </button>
      </div>
      <h3 className={styles.heading}>
        收益数据(积分)
        <button type="button" onClick={openDays}>
          汇总
          <Icon name="arrow_right" size={12} />
        </button>
      </h3>
      <div className={styles.tiles}>
        <Tile label="今日收益">{formatReal(data.today_profit)}</Tile>
        <Tile label="昨日收益">{formatReal(data.yesterday_profit)}</Tile>
        <div {...press}>
          <Tile label="本周收益">{formatReal(data.week_profit)}</Tile>
        </div>
        <Tile label="上周收益">{formatReal(data.last_week_profit)}</Tile>
      </div>
      <h3 className={styles.heading}>成员数据</h3>
      <div className={styles.tiles}>
        <Tile label="今天活跃用户">{data.active_member}</Tile>
        <Tile label="昨日活跃用户">{data.yesterday_active_member}</Tile>
      </div>
    </>
  )
}

/** An agent's overview of the members, with links to details. */
export default observer(function SuperInviteStatics({ close }: PageProps) {
  useScreen(() => ({ start: SuperInvite.getInfo, dispose: SuperInvite.leave }))
  const { value, hasFailed } = SuperInvite.overview
  return (
    <>
      <AppBar title="超级邀请人数据中心" onBack={() => close()} />
      {value ? (
        <PageBody className={styles.page}>
          <Overview data={value} />
        </PageBody>
      ) : (
        <LoadingPage onRetry={hasFailed ? SuperInvite.getInfo : undefined} />
      )}
    </>
  )
})
