import { heightText } from '@/core/bodySize'
import { PersonInformation } from '@/core/personInformation'
import { birthdayToAge } from '@/core/timeTexts'
import type { ListedUser } from '@/services/home/userList'

type Told = Pick<ListedUser, 'distance' | 'birthday' | 'work' | 'height'>

/** The distance, age, profession and height of a person nearby, as far as they are known. */
export const nearLine = ({ distance, birthday, work, height }: Told): string =>
  [distance, birthday && `${birthdayToAge(birthday)}岁`, PersonInformation.work[work - 1], heightText(height)]
    .filter(Boolean)
    .join(' | ')
