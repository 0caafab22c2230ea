/** The tab that was asked for, or the nearest that there is. */
export const nearestTab = (asked: number, count: number): number => Math.max(0, Math.min(asked, count - 1))
