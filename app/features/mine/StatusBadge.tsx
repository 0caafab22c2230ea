import { Toast } from '@/navigation/toast'
import { cx } from '@/ui/cx'
import styles from './StatusBadge.module.css'

export type ReviewState = 'reviewing' | 'approved' | 'refused'

interface Props {
  state: ReviewState
  /** Why the picture or greeting was refused. A tap on the badge shows this text. */
  reason: string
  /** White text on a coloured badge, which can be read on pictures. */
  solid?: boolean
}

const texts = { reviewing: '审核中', approved: '已通过', refused: '未通过' }

/** A badge with the state of a review. */
export const StatusBadge = ({ state, reason, solid }: Props) => (
  <button
    type="button"
    className={cx(styles.badge, styles[state], solid && styles.solid)}
    disabled={state !== 'refused'}
    onClick={() => Toast.show(reason, 'bottom')}
  >
    {texts[state]}
  </button>
)
