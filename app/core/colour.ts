/** Turns a colour of the server (RRGGBB or AARRGGBB, with or without "#") into one for CSS. Null if it is no colour. */
export function hexColour(text: string): string | null {
  const digits = text.toUpperCase().replaceAll('#', '')
  const match = /^([0-9A-F]{2})?([0-9A-F]{6})$/.exec(digits)
  return match && `#${match[2]}${match[1] ?? 'FF'}`
}
