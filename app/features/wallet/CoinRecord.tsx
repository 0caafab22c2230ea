import type { UserCoinRecordItem } from '@contract/records/earnings'
import { makeAutoObservable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { PagedList } from '@/core/pagedList'
import { formatReal } from '@/core/text'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { cx } from '@/ui/cx'
import { MarkedText } from '@/ui/MarkedText'
import { PagedRows } from '@/ui/PagedRows'
import { useScreen } from '@/ui/useScreen'
import styles from './CoinRecord.module.css'

const PAGE_LENGTH = 10

const records = (type: number) =>
  new PagedList<UserCoinRecordItem>({
    keyOf: ({ id }) => id,
    async load(cursor) {
      const { list, last_id } = await Net.coinRecord({ last_id: cursor ?? 0, type })
      return { items: list, next: list.length < PAGE_LENGTH ? null : last_id }
    },
  })

class CoinRecordState {
  readonly tabs = ['全部', '收入', '支出'].map((title, type) => ({ title, list: records(type) }))
  index = 0

  constructor() {
    makeAutoObservable(this, { tabs: false }, { autoBind: true })
  }

  start(): void {
    this.show(0)
  }

  /** A list loads when it is first shown. */
  show(index: number): void {
    this.index = index
    const { list } = this.tabs[index]!
    if (!list.isLoaded && !list.isLoading) void list.refresh()
  }
}

const Row = ({ tip, create_time, change_num }: UserCoinRecordItem) => (
  <div className={styles.row}>
    <div>
      <MarkedText text={tip} />
      <time>{create_time}</time>
    </div>
    <b>
      {change_num > 0 && '+'}
      {formatReal(change_num)} 金豆
    </b>
  </div>
)

/** Where every coin came from and went. */
export default observer(function CoinRecord({ close }: PageProps) {
  const state = useScreen(() => new CoinRecordState())
  return (
    <>
      <AppBar title="金豆记录" onBack={() => close()} />
      <nav className={styles.titles} role="tablist">
        {state.tabs.map(({ title }, index) => (
          <button
            key={title}
            type="button"
            role="tab"
            aria-selected={index === state.index}
            className={cx(styles.title, index === state.index && styles.chosen)}
            onClick={() => state.show(index)}
          >
            {title}
          </button>
        ))}
      </nav>
      {state.tabs.map(({ title, list }, index) => (
        <main key={title} className={styles.list} hidden={index !== state.index}>
          <PagedRows list={list} render={(row) => <Row {...row} />} />
        </main>
      ))}
    </>
  )
})
