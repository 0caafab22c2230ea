const readings: (() => void)[] = []

/** Registers a function that reads data again after the user may have changed it in another window. */
export const afterOtherWindow = (read: () => void): void => void readings.push(read)

/** Runs the registered functions when the user has worked in another window, and comes back to this one. */
export const backFromOtherWindow = (): void => readings.forEach((read) => read())
