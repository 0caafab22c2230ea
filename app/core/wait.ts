/** A pause of so many milliseconds; without a number it ends as soon as everything that is due has run. */
export const wait = (time = 0): Promise<void> => new Promise((resolve) => setTimeout(resolve, time))
