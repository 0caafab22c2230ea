const segmenter = new Intl.Segmenter()

/**
 * The most code units that count as one visible character. The longest emoji has 15, but a letter with very many
 * accents can have more, and then counts as several characters.
 */
const UNITS = 20

const weightOf = (character: string) => Math.ceil(character.length / UNITS)

/** The characters as a reader sees them: an emoji or an accented letter is one. */
export function graphemes(text: string): string[] {
  return Array.from(segmenter.segment(text), ({ segment }) => segment)
}

/** The length of a text in visible characters. */
export function visibleLength(text: string): number {
  let length = 0
  for (const { segment } of segmenter.segment(text)) length += weightOf(segment)
  return length
}

/** The first `count` visible characters of a text. A very long text takes no more time than a short one. */
export function cutVisible(text: string, count: number): string {
  const near = text.slice(0, (count + 1) * UNITS)
  let room = count
  for (const { segment, index } of segmenter.segment(near)) {
    room -= weightOf(segment)
    if (room < 0) return near.slice(0, index)
  }
  return near
}

/** Whether a text has at most `most` visible characters. */
export const fits = (text: string, most: number): boolean => cutVisible(text, most) === text
