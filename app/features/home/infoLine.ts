import type { RecommendItem } from '@contract/records/discovery'

/** Heights travel as centimetres above this. */
const SHORTEST = 140

/** Where a user lives and how tall he is, as far as he says so. */
export const infoLine = ({ city, height }: Pick<RecommendItem, 'city' | 'height'>): string =>
  [city, height !== 0 && `${height + SHORTEST}cm`].filter(Boolean).join(' | ')
