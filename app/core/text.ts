import { graphemes } from '@contract/text'

/** Puts zero-width spaces between the characters, so that a line can end after any of them. */
export function fixAutoLines(text: string): string {
  return graphemes(text).join('\u200B')
}

interface MarkedPiece {
  text: string
  marked: boolean
}

/** Splits a text such as "获得[100金豆]奖励" at its brackets. The pieces in brackets are `marked`. */
export function markedPieces(text: string): MarkedPiece[] {
  // `split` puts the texts in brackets at the odd positions, since the pattern has a group for them.
  const parts = text.split(/\[([^\]]*)\]/)
  return parts
    .map((part, index) => ({
      text: part && fixAutoLines(index < parts.length - 1 ? `${part} ` : part),
      marked: index % 2 === 1,
    }))
    .filter((piece) => piece.text !== '')
}

/**
 * Shows the first `keepCount` characters, and a star for each further one. In a shorter text the last character is
 * hidden, unless it is the only one.
 */
export function textHideSuffix(text: string, keepCount: number): string {
  const characters = graphemes(text)
  const kept = characters.length < keepCount ? characters.length - 1 : keepCount
  if (kept < 1) return text
  return characters.map((character, index) => (index < kept ? character : '*')).join('')
}

/** Hides the first half of a name; a single character gets a star before it. */
export function toShowName(name: string): string {
  const characters = graphemes(name)
  if (characters.length === 1) return `*${name}`
  const hidden = Math.floor(characters.length / 2)
  return '*'.repeat(hidden) + characters.slice(hidden).join('')
}

/** Hides four digits of a phone number, after its first three characters: 138****5678. */
export function mobileHide(mobile: string): string {
  return mobile.slice(0, 3) + mobile.slice(3).replace(/\d{4}/, '****')
}

/** Whether a text has the form of an identity number, old (15 digits) or new (18, the last may be X). */
export function IdCardCheck(text: string): boolean {
  return /^(\d{15}|\d{17}[\dXx])$/.test(text)
}

/** Points as money: ten points are one yuan. */
export function formatScore(score: number): string {
  return (score / 10).toFixed(1)
}

/** A number with at least one decimal place: "5.0", "5.25". */
export function formatReal(value: number): string {
  const text = String(value)
  return /^-?\d+$/.test(text) ? `${text}.0` : text
}
