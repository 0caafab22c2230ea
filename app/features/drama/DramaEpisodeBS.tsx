import type { DramaItem } from '@contract/records/drama'
import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { DramaManager } from '@/services/drama/dramaManager'
import { episodeRanges } from '@/services/drama/episodeRanges'
import { cx } from '@/ui/cx'
import { SwipedTabs } from '@/ui/SwipedTabs'
import { TabTitles } from '@/ui/TabTitles'
import styles from './DramaEpisodeBS.module.css'

interface Props extends PopupProps<number> {
  drama: DramaItem
}

const numbers = ([first, last]: [number, number]) =>
  Array.from({ length: last - first + 1 }, (_, place) => first + place)

/** All episodes of a drama. Closes with the number of the chosen episode. */
export default function DramaEpisodeBS({ drama, close }: Props) {
  const [index, setIndex] = useState(0)
  const [current] = useState(() => DramaManager.getDramaLocalRecord(drama.id).curEpisode)
  const ranges = episodeRanges(drama.num)
  return (
    <div className={styles.sheet}>
      <header className={styles.head}>
        <h2>《{drama.name}》</h2>
        更新至{drama.num}集
      </header>
      <div className={styles.titles}>
        <TabTitles titles={ranges.map((range) => range.join('-'))} index={index} onTap={setIndex} />
      </div>
      <div className={styles.ranges}>
        <SwipedTabs index={index} onIndex={setIndex}>
          {ranges.map((range) => (
            <div key={range[0]} className={styles.range}>
              {numbers(range).map((episode) => (
                <button
                  key={episode}
                  type="button"
                  className={cx(styles.episode, episode === current && styles.current)}
                  aria-current={episode === current}
                  onClick={() => episode !== current && close(episode)}
                >
                  第{episode}集
                </button>
              ))}
            </div>
          ))}
        </SwipedTabs>
      </div>
    </div>
  )
}
