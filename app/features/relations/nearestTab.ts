/** The index of the requested tab, or the nearest index that exists. */
export const nearestTab = (asked: number, count: number): number => Math.max(0, Math.min(asked, count - 1))
