import { graphemes } from '@contract/text'

/** Keeps the first `kept` characters of a text, and replaces each of the others with a star. */
export const masked = (text: string, kept: number): string =>
  graphemes(text)
    .map((character, index) => (index < kept ? character : '*'))
    .join('')

/** Hides a name behind stars, all but its first character. If a name has only one character, that is hidden, too. */
export const maskedName = (name: string): string => masked(name, graphemes(name).length > 1 ? 1 : 0)

/** Whether a text would be invisible. */
export const isBlank = (text: string): boolean => !/[^\s\p{Cc}\p{Cf}\p{DI}\u2800]/u.test(text)

/** The most code units that one visible character may have. The longest emoji has 15. */
const LONGEST_CHARACTER = 100

/**
 * Whether a text has a character with so many combining marks that a browser needs seconds to draw it, if the page lets
 * lines break anywhere.
 */
export const isPiledUp = (text: string): boolean =>
  graphemes(text).some((character) => character.length > LONGEST_CHARACTER)

/** Whether a text would change the writing direction of the text around it. */
export const turnsText = (text: string): boolean => /[\u202A-\u202E\u2066-\u2069]/.test(text)

/**
 * Whether a text is the width of a video divided by its height, like "0.56". No camera makes videos below 0.2 or above
 * 5.
 */
export const isRatio = (text: string): boolean =>
  /^\d\.\d\d$/.test(text) && Number(text) >= 0.2 && Number(text) <= 5

/** Whether a text is a Chinese mobile phone number. */
export const isMobile = (text: string): boolean => /^1\d{10}$/.test(text)

/** Whether a text is the number of an identity card: 15 digits, or 18, of which the last may be an X. */
export const isIdNumber = (text: string): boolean => /^(\d{15}|\d{17}[\dXx])$/.test(text)
