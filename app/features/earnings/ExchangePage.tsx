import type { ExchangeItem, ExchangeRsp } from '@contract/records/earnings'
import { SystemConfig } from '@/core/systemConfig'
import { formatReal } from '@/core/text'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { CASH, COINS, feeOf } from '@/services/earnings/exchange'
import { ExchangeData } from '@/services/earnings/exchangeData'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { AppBar } from '@/ui/AppBar'
import { Icon } from '@/ui/Icon'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { picture } from '@/ui/picture'
import { useScreen } from '@/ui/useScreen'
import { chooseOption } from './chooseOption'
import styles from './ExchangePage.module.css'

const QUICK = 1

interface FigureProps {
  label: string
  value: number
  /** An explanation of the figure, which a tap on the question mark shows. */
  help?: unknown
}

function Figure({ label, value, help }: FigureProps) {
  const explain = () => void Popup.showCommonNoticePopup(label, String(help ?? ''))
  return (
    <div className={styles.figure}>
      <dt>
        {label}
        {help !== undefined && (
          <button type="button" aria-label={`${label}说明`} onClick={explain}>
            <Icon name="question" size={14} />
          </button>
        )}
      </dt>
      <dd>{formatReal(value)}</dd>
    </div>
  )
}

const Figures = ({ data }: { data: ExchangeRsp }) => (
  <>
    <dl className={styles.figures}>
      <Figure label="今日收益积分" value={data.today_user_dot} />
      <Figure label="今日在途积分" value={data.in_transit} help={data.detail.online ?? ''} />
      <Figure label="今日无效积分" value={data.on_avail_dot} help={data.detail.no_avail ?? ''} />
      <Figure label="昨日收益" value={data.yesterday_user_dot} />
    </dl>
    <p className={styles.note}>温馨提示:数据统计有5~10分钟延迟</p>
    <button type="button" className={styles.invite} onClick={() => void Navigator.push('INVITE')}>
      <img src={picture('common/fuli')} alt="" />
      邀请好友领红包
      <Icon name="arrow_right" size={12} />
    </button>
  </>
)

const Balance = observer(function Balance() {
  return (
    <>
      <span className={styles.label}>
        <img src={picture('common/score')} alt="" />
        可兑换积分
      </span>
      <b className={styles.balance}>{formatReal(UserModel.score ?? 0)}</b>
    </>
  )
})

const Option = observer(function Option({ item }: { item: ExchangeItem }) {
  const { type, num, score, is_quick } = item
  const fee = type === CASH ? feeOf(score, SystemConfig.getExchangeServiceBase) : 0
  return (
    <button type="button" className={styles.option} onClick={() => chooseOption(item)}>
      <img src={picture(type === COINS ? 'common/coin' : 'common/fuli')} alt="" />
      <span className={styles.num}>
        <b>{num}</b> {type === COINS ? '金豆' : '红包'}
      </span>
      <small>{formatReal(score + fee)} 积分</small>
      {type === CASH && is_quick === QUICK && <i>秒到账</i>}
    </button>
  )
})

interface Props {
  title: string
  /** Shows the earnings of the last days, too, and a link to the invitation page. */
  hasFigures?: boolean
  onBack: () => void
}

/** The user's points, and what they can be exchanged for. */
export const ExchangePage = observer(function ExchangePage({ title, hasFigures, onBack }: Props) {
  useScreen(() => ({
    start() {
      UserStatusManager.getAccountInfo()
      ExchangeData.look()
    },
  }))
  const { value, hasFailed } = ExchangeData
  return (
    <>
      <AppBar title={title} onBack={onBack}>
        <button type="button" className={styles.records} onClick={() => void Navigator.push('SCORE_RECORD')}>
          积分记录
        </button>
      </AppBar>
      {value ? (
        <PageBody className={styles.page}>
          <section className={styles.card}>
            <Balance />
            {hasFigures && <Figures data={value} />}
          </section>
          <h2 className={styles.choose}>选择兑换物品</h2>
          <div className={styles.options}>
            {value.exchange_list.map((item) => (
              <Option key={item.id} item={item} />
            ))}
          </div>
          <button
            type="button"
            className={styles.history}
            onClick={() => void Navigator.push('EXCHANGE_RECORD')}
          >
            查看兑换记录&gt;&gt;&gt;
          </button>
        </PageBody>
      ) : (
        <LoadingPage onRetry={hasFailed ? ExchangeData.look : undefined} />
      )}
    </>
  )
})
