import type { UserCoinRecordItem } from '@contract/records/earnings'
import { useEffect, useState } from 'react'
import { PagedList } from '@/core/pagedList'
import { formatReal } from '@/core/text'
import type { PageProps } from '@/navigation/routeTable'
import { Net } from '@/services/net'
import { AppBar } from '@/ui/AppBar'
import { MarkedText } from '@/ui/MarkedText'
import { PagedRows } from '@/ui/PagedRows'
import { TabTitles } from '@/ui/TabTitles'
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

const titles = ['全部', '收入', '支出']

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

/** Where every coin came from and went. Each list loads when it is first shown. */
export default function CoinRecord({ close }: PageProps) {
  const [lists] = useState(() => titles.map((_, type) => records(type)))
  const [index, setIndex] = useState(0)
  useEffect(() => {
    const list = lists[index]!
    if (!list.isLoaded && !list.isLoading) void list.refresh()
  }, [lists, index])
  return (
    <>
      <AppBar title="金豆记录" onBack={() => close()} />
      <TabTitles titles={titles} index={index} onTap={setIndex} />
      {lists.map((list, type) => (
        <main key={type} className={styles.list} hidden={type !== index}>
          <PagedRows list={list} render={(row) => <Row {...row} />} />
        </main>
      ))}
    </>
  )
}
