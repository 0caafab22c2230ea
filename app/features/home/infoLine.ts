import { heightText } from '@/core/bodySize'
import { PersonInformation } from '@/core/personInformation'
import { birthdayToAge } from '@/core/time'
import type { ListedUser } from '@/services/home/userList'

type Told = Pick<ListedUser, 'city' | 'height' | 'distance' | 'birthday' | 'work'>

/** Where a user lives and how tall he is; nearby, how far away, how old and what he does. As far as he says so. */
export function infoLine({ city, height, distance, birthday, work }: Told): string {
  const near = [distance, birthday && `${birthdayToAge(birthday)}岁`, PersonInformation.work[work - 1]]
  const told = distance === undefined ? [city] : near
  return [...told, heightText(height)].filter(Boolean).join(' | ')
}
