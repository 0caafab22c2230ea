import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Wheel } from '../Wheel'
import { type DateParts, daysOf, FIRST_YEAR, limited, monthsOf, partsOf } from './dateParts'
import { WheelSheet } from './WheelSheet'

/** The numbers from `first` on, with their unit. */
const labels = (count: number, unit: string, first = 1) =>
  Array.from({ length: count }, (_, index) => `${first + index}${unit}`)

/** Lets the user choose a day up to today. */
export default function DatePicker({ initial, close }: PopupProps<Date> & { initial: Date }) {
  const [today] = useState(() => partsOf(new Date()))
  // The chosen date, even if the month has no such day: the 31st is back as soon as a longer month is chosen.
  const [wished, setWished] = useState(() => partsOf(initial))
  const { year, month, day } = limited(wished, today)
  const wish = (change: Partial<DateParts>) => setWished((parts) => ({ ...parts, ...change }))
  return (
    <WheelSheet onCancel={() => close()} onConfirm={() => close(new Date(year, month - 1, day))}>
      <Wheel
        name="年"
        labels={labels(today.year - FIRST_YEAR + 1, '年', FIRST_YEAR)}
        index={year - FIRST_YEAR}
        onChange={(index) => wish({ year: FIRST_YEAR + index })}
      />
      <Wheel
        name="月"
        labels={labels(monthsOf(year, today), '月')}
        index={month - 1}
        onChange={(index) => wish({ month: index + 1 })}
      />
      <Wheel
        name="日"
        labels={labels(daysOf(year, month, today), '日')}
        index={day - 1}
        onChange={(index) => wish({ day: index + 1 })}
      />
    </WheelSheet>
  )
}
