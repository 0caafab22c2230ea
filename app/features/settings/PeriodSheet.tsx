import type { PopupProps } from '@/navigation/present'
import { type Period, periods } from '@/services/settings/acquisitionData'
import styles from './PeriodSheet.module.css'

const codes = Object.keys(periods).map(Number) as Period[]

/** Lets the user choose the period for which the page shows how often data were used. */
export default function PeriodSheet({ close }: PopupProps<Period>) {
  return (
    <div className={styles.sheet}>
      <p>实时数据采集有延迟</p>
      {codes.map((period) => (
        <button key={period} type="button" onClick={() => close(period)}>
          {periods[period]}
        </button>
      ))}
      <button type="button" className={styles.cancel} onClick={() => close()}>
        取消
      </button>
    </div>
  )
}
