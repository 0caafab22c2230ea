import type { RecommendItem } from '@contract/records/discovery'
import { heightText } from '@/core/bodySize'

/** Where a user lives and how tall he is, as far as he says so. */
export const infoLine = ({ city, height }: Pick<RecommendItem, 'city' | 'height'>): string =>
  [city, heightText(height)].filter(Boolean).join(' | ')
