/** A length given in px of the canvas, as styles take it. */
export const rem = (px?: number): string | undefined => (px === undefined ? undefined : `${px / 100}rem`)
