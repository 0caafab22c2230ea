import { AwardKind } from '@contract/codes'
import { System } from '@/core/tables'
import { picture } from './picture'
import { rem } from './rem'

interface Props {
  /** See `AwardKind`. */
  type: number
  /** In px on a 375 px wide screen. */
  size: number
}

/** The picture of an award. If the type is unknown, nothing is drawn. */
export function AwardImage({ type, size }: Props) {
  const name = System.AWARD_TYPE_TO_IMAGE[type]
  if (!name) return null
  return <img src={picture(`common/${name}`)} alt="" style={{ width: rem(size), height: rem(size) }} />
}

/** Whether an award consists of coins or points, whose pictures are drawn smaller than those of other awards. */
export const isMoney = (type: number) => type === AwardKind.COINS || type === AwardKind.POINTS
