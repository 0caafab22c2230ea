/** Wealth and charm levels grow with the square root of the value. */
export const levelOf = (value: number) => Math.floor(Math.sqrt(value / 100))

/** The value at which a level is reached. */
export const valueOf = (level: number) => 100 * level ** 2
