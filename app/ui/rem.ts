/** Turns px on a 375 px wide screen into a length for a style. */
export const rem = (px?: number): string | undefined => (px === undefined ? undefined : `${px / 100}rem`)
