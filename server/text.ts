import { graphemes } from '@contract/text'

/** The first characters, and a star for each further one. */
export const masked = (text: string, kept: number): string =>
  graphemes(text)
    .map((character, index) => (index < kept ? character : '*'))
    .join('')

/** A name that is not to be known: its first character alone, and nothing of one that has no other. */
export const maskedName = (name: string): string => masked(name, graphemes(name).length > 1 ? 1 : 0)

/** Nothing of it would be seen. */
export const isBlank = (text: string): boolean => !/[^\s\p{Cc}\p{Cf}\p{DI}\u2800]/u.test(text)

/** In code units. The longest emoji takes 15. */
const LONGEST_CHARACTER = 100

/** So many marks stand on one character that a browser takes seconds to draw it where lines may break anywhere. */
export const isPiledUp = (text: string): boolean =>
  graphemes(text).some((character) => character.length > LONGEST_CHARACTER)

/** It would change the direction of what is written around it. */
export const turnsText = (text: string): boolean => /[\u202A-\u202E\u2066-\u2069]/.test(text)

/** The width of a video by its height, as it travels: nothing narrower or wider comes out of a camera. */
export const isRatio = (text: string): boolean =>
  /^\d\.\d\d$/.test(text) && Number(text) >= 0.2 && Number(text) <= 5

/** A phone number of the country. */
export const isMobile = (text: string): boolean => /^1\d{10}$/.test(text)

/** The number of an identity card: 15 digits, or 18, of which the last may be an X. */
export const isIdNumber = (text: string): boolean => /^(\d{15}|\d{17}[\dXx])$/.test(text)
