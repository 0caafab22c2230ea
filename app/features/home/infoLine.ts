import { heightText } from '@/core/bodySize'
import type { ListedUser } from '@/services/home/userList'

/** Where a user lives and how tall he is, as far as he says so. */
export const infoLine = ({ city, height }: Pick<ListedUser, 'city' | 'height'>): string =>
  [city, heightText(height)].filter(Boolean).join(' | ')
