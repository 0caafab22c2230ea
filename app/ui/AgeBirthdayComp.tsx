import { FEMALE } from '@contract/codes'
import { birthdayToAge } from '@/core/timeTexts'
import styles from './AgeBirthdayComp.module.css'
import { cx } from './cx'
import { Icon } from './Icon'

interface Props {
  birthday: string
  /** 3: female. */
  sex: number
  /** 2: small, for rows of a list. */
  chipSize?: number
}

/** The age of a person: blue for men, pink for women. */
export function AgeBirthdayComp({ birthday, sex, chipSize = 1 }: Props) {
  const isWoman = sex === FEMALE
  const isSmall = chipSize !== 1
  return (
    <span className={cx(styles.chip, isWoman && styles.woman, isSmall && styles.small)}>
      <Icon name={isWoman ? 'female' : 'male'} size={isSmall ? 12 : 14} />
      {birthdayToAge(birthday)}
    </span>
  )
}
