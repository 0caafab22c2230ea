const segmenter = new Intl.Segmenter()

/** The length as a reader counts it, and as the app does: an emoji is one character. */
export const visibleLength = (text: string): number => [...segmenter.segment(text)].length
