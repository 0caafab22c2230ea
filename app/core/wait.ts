/** Waits for `time` milliseconds. Without a number, waits only until other code that is already due has run. */
export const wait = (time = 0): Promise<void> => new Promise((resolve) => setTimeout(resolve, time))
