const segmenter = new Intl.Segmenter()

/** The length as a reader counts it, and as the app does: an emoji is one character. */
export const visibleLength = (text: string): number => [...segmenter.segment(text)].length

/** The first characters, and a star for each further one. */
export const masked = (text: string, kept: number): string =>
  [...segmenter.segment(text)].map(({ segment }, index) => (index < kept ? segment : '*')).join('')

/** A name that is not to be known: its first character alone, and nothing of one that has no other. */
export const maskedName = (name: string): string => masked(name, visibleLength(name) > 1 ? 1 : 0)
