/**
 * Profiles store height and weight as the difference from these, in cm and kg: a height of 35 means 175 cm. 0 means
 * that the user has not set it.
 */
export const SHORTEST = 140
export const LIGHTEST = 35

const text = (size: number, smallest: number, unit: string) => (size === 0 ? '' : `${size + smallest}${unit}`)

/** Empty if the height is not set. */
export const heightText = (height: number): string => text(height, SHORTEST, 'cm')
export const weightText = (weight: number): string => text(weight, LIGHTEST, 'kg')
