import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react'
import type { PagedList } from '@/core/pagedList'
import { LoadingPage } from './LoadingPage'
import { NullDataView } from './NullDataView'
import { observer } from './observer'
import styles from './PagedRows.module.css'
import { Spinner } from './Spinner'

/** Milliseconds until the rows out of sight are drawn, too. By then the page has slid in. */
const HEAD_START = 300

interface Props<Item, Cursor> {
  list: PagedList<Item, Cursor>
  /** Draws a row. Everything that sticks out of it is cut off, so the space around a card has to be part of the row. */
  render: (item: Item) => ReactNode
  /** Drawn while the first page of the list is loading. */
  first?: ReactNode
  /** The number of rows that fill a screen. They are drawn first, so that their pictures load before the others. */
  screenful?: number
  /** What an empty list says. */
  empty?: string
}

interface RowProps {
  item: unknown
  render: (item: never) => ReactNode
}

/** Draws a row. It is drawn again only if it gets another `item` or `render`, or if data change that `render` reads. */
const Row = observer(function Row({ item, render }: RowProps) {
  return <div className={styles.row}>{render(item as never)}</div>
})

/** An invisible element that calls `onNear` when the end of the list comes near. */
function NearEnd({ onNear }: { onNear: () => unknown }) {
  const mark = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const observer = new IntersectionObserver(
      (entries) => entries.some((entry) => entry.isIntersecting) && onNear(),
      // More than 0: the list in the next tab touches the screen with its edge, and must not load.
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
  /** Drawn while the first page of the list is loading. */
  first?: ReactNode
}

/** Drawn below the rows of a list: a loading sign or a retry button. Requests the next page when the end is near. */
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
      {/* Created again after each page, so that it also reports if the end is still near. */}
      {!isLoading && <NearEnd onNear={more} />}
    </div>
  )
})

/** Draws nothing. Calls `onTime` when it is time to draw the other rows. */
function Later({ onTime }: { onTime: () => void }) {
  useEffect(() => {
    const timer = setTimeout(onTime, HEAD_START)
    return () => clearTimeout(timer)
  }, [onTime])
  return null
}

/** The rows of a list that loads page by page. They are scrolled together with the page around them. */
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
