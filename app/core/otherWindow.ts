const readings: (() => void)[] = []

/** Registers a function that reads data again after the user may have changed it in another window. */
export const afterOtherWindow = (read: () => void): void => void readings.push(read)

/** Runs the registered functions. Has to be called when the user comes back from another window. */
export const backFromOtherWindow = (): void => readings.forEach((read) => read())
