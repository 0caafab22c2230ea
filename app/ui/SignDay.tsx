/*
 * Places the day against `step` from the record and draws it as received, next or later; it keeps
 * no state, so its look follows from the props alone.
 */
import type { SignItem, SignTaskRsp } from '@contract/records/tasks'
import { AwardImage } from './AwardImage'
import { cx } from './cx'
import { picture } from './picture'
import styles from './SignDay.module.css'

interface Props {
  item: SignItem
  record: Pick<SignTaskRsp, 'step' | 'can_sign'>
}

/** One day of the daily sign-in: its number, its award, and whether the user has already received the award. */
export function SignDay({ item: { mark, type, num, is_chest }, record: { step, can_sign } }: Props) {
  // `step` itself counts as received: with `step` 3, days 1 to 3 are signed and day 4 gets the
  // label, which says today if `can_sign` is 1 and tomorrow otherwise.
  const isSigned = mark <= step
  const chest = isSigned ? 'common/chest_get' : 'common/chest_unget'
  return (
    <div className={cx(styles.day, isSigned && styles.signed)}>
      <b>{mark}</b>
      {is_chest === 1 ? <img src={picture(chest)} alt="" /> : <AwardImage type={type} size={30} />}
      <span className={styles.num}>x{num}</span>
      {mark === step + 1 && (
        <span className={styles.next} style={{ backgroundImage: `url(${picture('mine/tmr_tip')})` }}>
          {can_sign === 1 ? '今日可领' : '明日可领'}
        </span>
      )}
    </div>
  )
}
