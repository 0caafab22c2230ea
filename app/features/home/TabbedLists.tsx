import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
import { cx } from '@/ui/cx'
// Imported directly, since `Icon` would load all icons together with the first page.
import filterIcon from '@/ui/icons/filter.svg?raw'
import { picture } from '@/ui/picture'
import { PullToRefresh } from '@/ui/PullToRefresh'
import styles from './TabbedLists.module.css'
import { TabScroller } from './tabScroller'

interface ListTab {
  title: string
  /** The age range of the list, as an index in `screenAge`. When it changes, the list returns to its first rows. */
  range: number
  content: ReactNode
}

interface Props {
  /** Shown above the titles. Scrolls out of view with the list, while the titles stay. */
  top: ReactNode
  tabs: ListTab[]
  index: number
  /** The user has swiped to a list or tapped its title. Always pass the same function: a new one resets the lists. */
  onIndex: (index: number) => void
  onTap: (index: number) => void
  /** Between the titles and the filter. */
  actions?: ReactNode
  onFilter: () => void
  onRefresh: () => Promise<unknown>
}

const DOUBLE_TAP = 300
/** The same picture as behind the tab (`TabPage`). */
const backgroundImage = `url(${picture('common/backgroup')})`

/** Lists side by side, under a row with their titles and the filter. */
export function TabbedLists({ top, tabs, index, onIndex, onTap, actions, onFilter, onRefresh }: Props) {
  const header = useRef<HTMLElement>(null)
  const fold = useRef<HTMLDivElement>(null)
  const titles = useRef<HTMLDivElement>(null)
  const line = useRef<HTMLElement>(null)
  const pager = useRef<HTMLDivElement>(null)
  const scroll = useRef<TabScroller | null>(null)
  const lastTap = useRef(0)

  // A layout effect, since the lists have no height before `TabScroller` has marked the first one as settled.
  useLayoutEffect(() => {
    const parts = {
      scroller: header.current!.closest<HTMLElement>(`.${styles.scroller}`)!,
      header: header.current!,
      fold: fold.current!,
      pager: pager.current!,
      titles: titles.current!,
      line: line.current!,
    }
    scroll.current = new TabScroller(parts, onIndex)
    return () => scroll.current?.dispose()
  }, [onIndex])

  const ranges = useRef(tabs.map(({ range }) => range))
  useEffect(() => {
    for (const [at, { range }] of tabs.entries())
      if (range !== ranges.current[at]) scroll.current?.restart(at)
    ranges.current = tabs.map(({ range }) => range)
  })

  const tapTitle = (tapped: number) => {
    onTap(tapped)
    onIndex(tapped)
    scroll.current?.show(tapped)
  }
  const tapBlank = ({ timeStamp }: { timeStamp: number }) => {
    if (timeStamp - lastTap.current < DOUBLE_TAP) scroll.current?.toTop()
    lastTap.current = timeStamp
  }

  return (
    <div className={styles.page}>
      <PullToRefresh className={styles.scroller} onRefresh={onRefresh}>
        <header ref={header} className={styles.header} style={{ backgroundImage }}>
          <div ref={fold}>{top}</div>
          <div className={styles.row}>
            <div ref={titles} className={styles.titles} role="tablist">
              {tabs.map(({ title }, at) => (
                <button
                  key={title}
                  type="button"
                  role="tab"
                  aria-selected={at === index}
                  className={cx(styles.title, at === index && styles.chosen)}
                  data-title={title}
                  onClick={() => tapTitle(at)}
                >
                  {title}
                </button>
              ))}
            </div>
            <i ref={line} className={cx(styles.line, tabs.length === 1 && styles.none)} />
            <div className={styles.blank} onClick={tapBlank} />
            {actions}
            <button
              type="button"
              className={styles.filter}
              aria-label="筛选"
              onClick={onFilter}
              dangerouslySetInnerHTML={{ __html: filterIcon }}
            />
          </div>
        </header>
        <div ref={pager} className={styles.pager}>
          {tabs.map(({ title, content }) => (
            <div key={title} className={styles.list} role="tabpanel">
              <div className={styles.content}>{content}</div>
            </div>
          ))}
        </div>
      </PullToRefresh>
    </div>
  )
}
