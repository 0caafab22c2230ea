const segmenter = new Intl.Segmenter()

/** The length as a reader counts it, and as the app does: an emoji is one character. */
export const visibleLength = (text: string): number => [...segmenter.segment(text)].length

/** The first characters, and a star for each further one. */
export const masked = (text: string, kept: number): string =>
  [...segmenter.segment(text)].map(({ segment }, index) => (index < kept ? segment : '*')).join('')
