import { Toast } from '@/navigation/toast'
import { cx } from '@/ui/cx'
import styles from './StatusBadge.module.css'

export type ReviewState = 'reviewing' | 'approved' | 'refused'

interface Props {
  state: ReviewState
  /** A tap on a refused one tells it. */
  reason: string
  /** White on its colour, for pictures. */
  solid?: boolean
}

const texts = { reviewing: '审核中', approved: '已通过', refused: '未通过' }

/** What the reviewers say to something of the user. */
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
