import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { useLongPress } from '@/ui/useLongPress'
import styles from './RangeBar.module.css'
import type { StatisticsState } from './statisticsState'

const titles = { start: '开始时间', end: '结束时间' }

/** The first and the last day of a query, with buttons to run it and to export the result. */
export const RangeBar = observer(function RangeBar<Row>({ state }: { state: StatisticsState<Row> }) {
  const press = useLongPress(() => void state.export())
  const day = (side: 'start' | 'end') => (
    <button type="button" className={styles.day} onClick={() => void state.choose(side)}>
      <small>{titles[side]}</small>
      <span>
        {state.range[side]}
        <Icon name="arrow_right" size={12} />
      </span>
    </button>
  )
  return (
    <div className={styles.box}>
      <div className={styles.days}>
        {day('start')}~{day('end')}
      </div>
      <div className={styles.buttons}>
        <LGBtn height={40} titleSize={15} onTap={state.query}>
          查询
        </LGBtn>
        <button type="button" className={cx(styles.export, state.isExporting && styles.running)} {...press}>
          长按导出
        </button>
      </div>
    </div>
  )
})
