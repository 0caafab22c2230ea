import type { ExchangeRecordItem } from '@contract/records/earnings'
import { reaction } from 'mobx'
import { byLastId, PagedList } from '@/core/pagedList'
import { formatReal } from '@/core/text'
import { localText, simpleLabel } from '@/core/timeTexts'
import type { PageProps } from '@/navigation/routeTable'
import { CASH } from '@/services/earnings/exchange'
import { UserModel } from '@/services/mine/userModel'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { PageBody } from '@/ui/PageBody'
import { PagedRows } from '@/ui/PagedRows'
import { RecordRow } from '@/ui/RecordRow'
import { useScreen } from '@/ui/useScreen'
import styles from './records.module.css'
import { exchangeState } from './states'

const PAGE_LENGTH = 10

class ExchangeRecordState {
  readonly list = new PagedList<ExchangeRecordItem>({
    keyOf: ({ id }) => id,
    load: byLastId(PAGE_LENGTH, (last_id) => Net.exchangeRecord({ last_id })),
  })
  dispose = () => {}

  start(): void {
    void this.list.refresh()
    // Loads the list again when the server signals the balance, as it does when the state of a withdrawal changes.
    this.dispose = reaction(
      () => UserModel.userAccount,
      () => void this.list.renew(),
    )
  }
}

function Row({
  type,
  num,
  create_time,
  finish_time,
  status,
  reason,
  price,
  service_charge,
}: ExchangeRecordItem) {
  const { text, isDone, hasReason } = exchangeState(status)
  return (
    <RecordRow
      end={
        <>
          <span className={styles.good}>{text}</span>
          <b className={styles.change}>消耗积分:{formatReal(price + service_charge)}</b>
        </>
      }
    >
      兑换{num}
      {type === CASH ? '红包' : '金豆'}
      <small className={styles.detail}>申请时间:{localText(create_time)}</small>
      {isDone && <small className={styles.detail}>完成时间:{simpleLabel(finish_time)}</small>}
      {hasReason && <small className={styles.detail}>失败理由:{reason}</small>}
    </RecordRow>
  )
}

/** All exchanges of the user's points, each with its state. */
export default function ExchangeRecord({ close }: PageProps) {
  const { list } = useScreen(() => new ExchangeRecordState())
  return (
    <>
      <AppBar title="兑换记录" onBack={() => close()} />
      <PageBody className={styles.page}>
        <PagedRows list={list} render={(row) => <Row {...row} />} />
      </PageBody>
    </>
  )
}
