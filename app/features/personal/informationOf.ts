/*
 * Turns the raw fields of a user record into six texts for display. Work and constellation are
 * numbered from 1: choice 1 reads index 0, while 0 reads index -1, which is undefined and so
 * becomes the dashes.
 */
import type { ToUserInfo } from '@contract/records/otherUser'
import { heightText, weightText } from '@/core/bodySize'
import { PersonInformation } from '@/core/personInformation'

type Told = Pick<ToUserInfo, 'show_number' | 'city' | 'work' | 'weight' | 'height' | 'constellation'>

const UNKNOWN = '--'

/** The personal data as texts, in the order of their labels (`PersonInformation.showInformation`). */
export const informationOf = ({ show_number, city, work, weight, height, constellation }: Told): string[] => [
  show_number,
  city || UNKNOWN,
  PersonInformation.work[work - 1] ?? UNKNOWN,
  weightText(weight) || UNKNOWN,
  heightText(height) || UNKNOWN,
  PersonInformation.constellation[constellation - 1] ?? UNKNOWN,
]
