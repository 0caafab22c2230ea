const segmenter = new Intl.Segmenter()

/** The longest emoji takes 15 code units. What is piled up on one character beyond these counts as further ones. */
const UNITS = 20

const weightOf = (character: string) => Math.ceil(character.length / UNITS)

/** The characters as a reader sees them: an emoji or an accented letter is one. */
export function graphemes(text: string): string[] {
  return Array.from(segmenter.segment(text), ({ segment }) => segment)
}

/** How many characters a text counts for. */
export function visibleLength(text: string): number {
  let length = 0
  for (const { segment } of segmenter.segment(text)) length += weightOf(segment)
  return length
}

/** The first characters of a text. No more of it is looked at than they can take, however long it is. */
export function cutVisible(text: string, count: number): string {
  const near = text.slice(0, (count + 1) * UNITS)
  let room = count
  for (const { segment, index } of segmenter.segment(near)) {
    room -= weightOf(segment)
    if (room < 0) return near.slice(0, index)
  }
  return near
}

/** Whether a text has no more than so many characters. */
export const fits = (text: string, most: number): boolean => cutVisible(text, most) === text
