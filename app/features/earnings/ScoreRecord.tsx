import { REFUSED, REVIEWING } from '@contract/codes'
import type { UserScoreRecordItem } from '@contract/records/earnings'
import { byLastId, PagedList } from '@/core/pagedList'
import { SystemConfig } from '@/core/systemConfig'
import { formatReal } from '@/core/text'
import { localText, simpleLabel } from '@/core/timeTexts'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { Icon } from '@/ui/Icon'
import { MarkedText } from '@/ui/MarkedText'
import { observer } from '@/ui/observer'
import { RecordRow } from '@/ui/RecordRow'
import { RecordTabs } from '@/ui/RecordTabs'
import styles from './records.module.css'
import { scoreState } from './states'

const PAGE_LENGTH = 10
/** `device_type` if the payer has an iPhone. Its store keeps a part of the price, so the user gets fewer points. */
const OTHER_STORE = 2

const records = (type: number) =>
  new PagedList<UserScoreRecordItem>({
    keyOf: ({ id }) => id,
    load: byLastId(PAGE_LENGTH, (last_id) => Net.scoreRecord({ last_id, type })),
  })

function explainStore(): void {
  const part = String(SystemConfig.getChatSetting.ios_service_base ?? '')
  const text = `该用户使用苹果支付, 由于苹果官方税费,苹果支付所得积分减少${part}%`
  void Popup.showCommonNoticePopup('苹果积分说明', text)
}

const Row = observer(function Row({ record }: { record: UserScoreRecordItem }) {
  const { tip, device_type, extra_tip, create_time, status, send_time, reason, change_num } = record
  const state = scoreState(record)
  return (
    <RecordRow
      end={
        <>
          {state && <span className={styles[state.tone]}>{state.text}</span>}
          <b className={styles.change}>
            {change_num > 0 && '+'}
            {formatReal(change_num)} 积分
          </b>
        </>
      }
    >
      <MarkedText text={tip} />
      {device_type === OTHER_STORE && !SystemConfig.isAuditMode && (
        <button type="button" className={styles.apple} aria-label="苹果积分说明" onClick={explainStore}>
          <Icon name="device_ios" size={16} />
          <Icon name="question" size={16} />
        </button>
      )}
      {extra_tip && <small className={styles.detail}>{extra_tip}</small>}
      <small className={styles.detail}>{localText(create_time)}</small>
      {status === REVIEWING && send_time && (
        <small className={styles.detail}>预计完成时间-{simpleLabel(send_time)}</small>
      )}
      {status === REFUSED && <small className={styles.detail}>{reason}</small>}
    </RecordRow>
  )
})

/** How the user has earned and spent points, including entries that are not settled yet. */
export default function ScoreRecord({ close }: PageProps) {
  return (
    <RecordTabs
      title="积分记录"
      records={records}
      render={(record) => <Row record={record} />}
      onBack={() => close()}
    />
  )
}
