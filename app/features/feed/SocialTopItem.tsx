import { type UIEvent, useState } from 'react'
import { Navigator } from '@/navigation/navigator'
import { DynamicSubject } from '@/services/feed/dynamicSubject'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { useScreen } from '@/ui/useScreen'
import styles from './SocialTopItem.module.css'

const ON_PAGE = 6
const HOT = 3

const { hot: hotTopics } = DynamicSubject

/** The hot topics, six on each page. */
export const SocialTopItem = observer(function SocialTopItem() {
  useScreen(() => ({ start: hotTopics.look }))
  const [page, setPage] = useState(0)
  const { value: topics, hasFailed } = hotTopics
  const pages = Array.from({ length: Math.ceil((topics?.length ?? 0) / ON_PAGE) }, (_, at) =>
    topics!.slice(at * ON_PAGE, (at + 1) * ON_PAGE),
  )
  const scrolled = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent<HTMLElement>) =>
    setPage(Math.round(scrollLeft / clientWidth))
  return (
    <section className={styles.block}>
      <h2 className={styles.title}>热门话题</h2>
      <div className={styles.pages} onScroll={scrolled}>
        {pages.map((topics, at) => (
          <div key={at} className={styles.page}>
            {topics.map(({ id, title, hot }) => (
              <button
                key={id}
                type="button"
                className={styles.topic}
                onClick={() => void Navigator.push('SUBJECT_INFO', id)}
              >
                <Icon name="hash" size={16} />
                <span>{title}</span>
                {hot === HOT && <img src={picture('social/hot_tag')} alt="热门" />}
              </button>
            ))}
          </div>
        ))}
        {!topics && hasFailed && (
          <button type="button" className={styles.retry} onClick={hotTopics.look}>
            加载失败,点击重试
          </button>
        )}
      </div>
      {pages.length > 1 && (
        <div className={styles.marks}>
          {pages.map((_, at) => (
            <i key={at} className={cx(at === page && styles.current)} />
          ))}
        </div>
      )}
    </section>
  )
})
