import { AwardKind } from '@contract/codes'
import { System } from '@/core/tables'
import { picture } from './picture'
import { rem } from './rem'

interface Props {
  /** What kind of award: `System` has the words for it. */
  type: number
  /** In px of the canvas. */
  size: number
}

/** The picture of an award. An unknown one has none: its amount stands alone. */
export function AwardImage({ type, size }: Props) {
  const name = System.AWARD_TYPE_TO_IMAGE[type]
  if (!name) return null
  return <img src={picture(`common/${name}`)} alt="" style={{ width: rem(size), height: rem(size) }} />
}

/** Coins and points, which are drawn smaller than everything else. */
export const isMoney = (type: number) => type === AwardKind.COINS || type === AwardKind.POINTS
