import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react'
import type { PagedList } from '@/core/pagedList'
import { LoadingPage } from './LoadingPage'
import { NullDataView } from './NullDataView'
import { observer } from './observer'
import styles from './PagedRows.module.css'
import { Spinner } from './Spinner'

/** In ms: the rows out of sight are drawn so much later, when their page has slid in. */
const HEAD_START = 300

interface Props<Item, Cursor> {
  list: PagedList<Item, Cursor>
  /** Draws a row. Nothing of it may stick out: space around a card belongs to the row. */
  render: (item: Item) => ReactNode
  /** What stands in place of the first page until it comes. */
  first?: ReactNode
  /** So many rows fill a screen. They and their pictures come before the others of the first page. */
  screenful?: number
  /** What an empty list says. */
  empty?: string
}

interface RowProps {
  item: unknown
  render: (item: never) => ReactNode
}

/** Drawn anew only when its record is replaced or something changes that `render` reads. */
const Row = observer(function Row({ item, render }: RowProps) {
  return <div className={styles.row}>{render(item as never)}</div>
})

/** Invisible; tells when the end of the list comes near. */
function NearEnd({ onNear }: { onNear: () => unknown }) {
  const mark = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const observer = new IntersectionObserver(
      (entries) => entries.some((entry) => entry.isIntersecting) && onNear(),
      // More than an edge: that touches the screen from the list beside, too.
      { threshold: 0.01 },
    )
    observer.observe(mark.current!)
    return () => observer.disconnect()
  }, [onNear])
  return <div ref={mark} className={styles.near} />
}

interface ListEndProps {
  list: {
    isLoaded: boolean
    isLoading: boolean
    hasFailed: boolean
    hasMore: boolean
    more(): unknown
    refresh(): unknown
  }
  /** What stands in place of the first page until it comes. */
  first?: ReactNode
}

/** What follows the rows: a sign that more is coming, or that it failed. Asks for the next page when it comes near. */
export const ListEnd = observer(function ListEnd({ list, first = <LoadingPage /> }: ListEndProps) {
  const { isLoaded, isLoading, hasFailed, hasMore, more, refresh } = list
  const retry = () => void (hasMore ? more() : refresh())
  if (!isLoaded) return hasFailed ? <LoadingPage onRetry={retry} /> : <>{first}</>
  if (hasFailed)
    return (
      <button type="button" className={styles.end} onClick={retry}>
        加载失败,点击重试
      </button>
    )
  if (!hasMore) return null
  return (
    <div className={styles.end}>
      <Spinner />
      {/* Looks anew after each page, whatever that has brought. */}
      {!isLoading && <NearEnd onNear={more} />}
    </div>
  )
})

/** Stands in for the rows that are not drawn yet. */
function Later({ onTime }: { onTime: () => void }) {
  useEffect(() => {
    const timer = setTimeout(onTime, HEAD_START)
    return () => clearTimeout(timer)
  }, [onTime])
  return null
}

/** The rows of a list that loads as it is scrolled, for a page that scrolls as a whole. */
export const PagedRows = observer(function PagedRows<Item, Cursor>({
  list,
  render,
  first,
  screenful = Infinity,
  empty,
}: Props<Item, Cursor>) {
  const [limit, setLimit] = useState(screenful)
  const drawAll = useCallback(() => setLimit(Infinity), [])
  return (
    <>
      {list.items.slice(0, limit).map((item) => (
        <Row key={list.keyOf(item)} item={item} render={render} />
      ))}
      {list.isEmpty && !list.hasFailed && <NullDataView text={empty} />}
      {list.items.length > limit ? <Later onTime={drawAll} /> : <ListEnd list={list} first={first} />}
    </>
  )
})
