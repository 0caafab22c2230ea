import { FEMALE } from '@contract/codes'
import { AgeBirthdayComp } from './AgeBirthdayComp'
import { CharmWealthTag } from './CharmWealthTag'
import styles from './PersonTags.module.css'

interface Props {
  /** Any record of somebody in a list. */
  user: {
    birthday: string
    /** 3 female. */
    sex: number
    charm_level?: number | null
  }
}

const SMALL = 2

/** Under the name in a list row: how old somebody is, and how charming she is. */
export const PersonTags = ({ user: { birthday, sex, charm_level } }: Props) => (
  <div className={styles.tags}>
    <AgeBirthdayComp birthday={birthday} sex={sex} chipSize={SMALL} />
    {sex === FEMALE && <CharmWealthTag charm={charm_level ?? 0} />}
  </div>
)
