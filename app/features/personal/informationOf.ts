import type { ToUserInfo } from '@contract/records/otherUser'
import { PersonInformation } from '@/core/tables'

type Told = Pick<ToUserInfo, 'show_number' | 'city' | 'work' | 'weight' | 'height' | 'constellation'>

const UNKNOWN = '--'

/** Sizes travel as what is above the smallest one, 0 for not told. */
const LIGHTEST = 35
const SHORTEST = 140

const size = (value: number, smallest: number, unit: string) =>
  value === 0 ? UNKNOWN : `${value + smallest}${unit}`

/** The values of the information block, in the order of its labels. */
export const informationOf = ({ show_number, city, work, weight, height, constellation }: Told): string[] => [
  show_number,
  city || UNKNOWN,
  PersonInformation.work[work - 1] ?? UNKNOWN,
  size(weight, LIGHTEST, 'kg'),
  size(height, SHORTEST, 'cm'),
  PersonInformation.constellation[constellation - 1] ?? UNKNOWN,
]
