/** Sizes travel as what is above the smallest one, in centimetres and kilograms; 0 is not told. */
export const SHORTEST = 140
export const LIGHTEST = 35

const text = (size: number, smallest: number, unit: string) => (size === 0 ? '' : `${size + smallest}${unit}`)

/** Empty when it is not told. */
export const heightText = (height: number): string => text(height, SHORTEST, 'cm')
export const weightText = (weight: number): string => text(weight, LIGHTEST, 'kg')
