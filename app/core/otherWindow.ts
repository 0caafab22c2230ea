const readings: (() => void)[] = []

/** What the user writes is the same in all his windows. Who holds it registers here how it is read anew. */
export const afterOtherWindow = (read: () => void): void => void readings.push(read)

/** He has worked in another window, and goes on in this one. */
export const backFromOtherWindow = (): void => readings.forEach((read) => read())
