import { useState } from 'react'
import { PersonInformation } from '@/core/personInformation'
import type { PopupProps } from '@/navigation/present'
import { cx } from '@/ui/cx'
import { LGBtn } from '@/ui/LGBtn'
import styles from './AgeFilter.module.css'

/** Asks for an age range. Closes with its index in `screenAge`. */
export default function AgeFilter({ range, close }: PopupProps<number> & { range: number }) {
  const [chosen, choose] = useState(range)
  return (
    <div className={styles.sheet}>
      <h2 className={styles.title}>年龄</h2>
      <div className={styles.options} role="radiogroup">
        {PersonInformation.screenAge.map((text, index) => (
          <button
            key={text}
            type="button"
            role="radio"
            aria-checked={index === chosen}
            className={cx(styles.option, index === chosen && styles.chosen)}
            onClick={() => choose(index)}
          >
            {text}
          </button>
        ))}
      </div>
      <LGBtn width={262} height={40} onTap={() => close(chosen)}>
        确认
      </LGBtn>
    </div>
  )
}
