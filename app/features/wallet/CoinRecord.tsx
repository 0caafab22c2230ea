import type { UserCoinRecordItem } from '@contract/records/earnings'
import { byLastId, PagedList } from '@/core/pagedList'
import { formatReal } from '@/core/text'
import { localText } from '@/core/timeTexts'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { MarkedText } from '@/ui/MarkedText'
import { RecordTabs } from '@/ui/RecordTabs'
import styles from './CoinRecord.module.css'

const PAGE_LENGTH = 10

const records = (type: number) =>
  new PagedList<UserCoinRecordItem>({
    keyOf: ({ id }) => id,
    load: byLastId(PAGE_LENGTH, (last_id) => Net.coinRecord({ last_id, type })),
  })

const Row = ({ tip, create_time, change_num }: UserCoinRecordItem) => (
  <div className={styles.row}>
    <div>
      <MarkedText text={tip} />
      <time>{localText(create_time)}</time>
    </div>
    <b>
      {change_num > 0 && '+'}
      {formatReal(change_num)} 金豆
    </b>
  </div>
)

/** Where every coin came from and went. */
export default function CoinRecord({ close }: PageProps) {
  return (
    <RecordTabs
      title="金豆记录"
      records={records}
      render={(row) => <Row {...row} />}
      onBack={() => close()}
    />
  )
}
