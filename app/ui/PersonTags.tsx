import { FEMALE } from '@contract/codes'
import { AgeBirthdayComp } from './AgeBirthdayComp'
import { CharmWealthTag } from './CharmWealthTag'
import styles from './PersonTags.module.css'

interface Props {
  /** Any record of a person. */
  user: {
    birthday: string
    /** 3: female. */
    sex: number
    charm_level?: number | null
  }
}

const SMALL = 2

/** The line below the name in a list: the age, and the charm level of a woman. */
export const PersonTags = ({ user: { birthday, sex, charm_level } }: Props) => (
  <div className={styles.tags}>
    <AgeBirthdayComp birthday={birthday} sex={sex} chipSize={SMALL} />
    {sex === FEMALE && <CharmWealthTag charm={charm_level ?? 0} />}
  </div>
)
