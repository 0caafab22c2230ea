import { heightText } from '@/core/bodySize'
import type { ListedUser } from '@/services/home/userList'

/** A person's city and height, as far as they are known. */
export const infoLine = ({ city, height }: Pick<ListedUser, 'city' | 'height'>): string =>
  [city, heightText(height)].filter(Boolean).join(' | ')
