/** The level for a user's wealth or charm value. */
export const levelOf = (value: number) => Math.floor(Math.sqrt(value / 100))

/** The wealth or charm value at which a level begins. */
export const valueOf = (level: number) => 100 * level ** 2
