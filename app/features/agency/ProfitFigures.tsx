import type { SuperInviteDayTotalProfitItem } from '@contract/records/agency'
import { formatReal } from '@/core/text'
import { cx } from '@/ui/cx'
import styles from './ProfitFigures.module.css'

const figures: [label: string, key: keyof SuperInviteDayTotalProfitItem][] = [
  ['总收益', 'total_profit'],
  ['额外积分', 'supplement_dot'],
  ['消息收益', 'msg_profit'],
  ['礼物收益', 'gift_profit'],
  ['视频收益', 'vid_profit'],
  ['音频收益', 'voi_profit'],
]

interface Props {
  profits: SuperInviteDayTotalProfitItem | null
  /** The profits are the sums of the chosen days. Their labels are above the numbers, not below. */
  isTotal?: boolean
}

/** The points that an agent's members have earned, by source. */
export const ProfitFigures = ({ profits, isTotal }: Props) => (
  <dl className={cx(styles.figures, !isTotal && styles.reversed)}>
    {figures.map(([label, key]) => (
      <div key={key}>
        <dt>{isTotal && key === 'total_profit' ? `${label}: ` : label}</dt>
        <dd>{formatReal(profits?.[key] ?? 0)}</dd>
      </div>
    ))}
  </dl>
)
