const LENGTH = 25

/** Divides the episodes of a drama into pages. Returns the first and the last episode of each page. */
export const episodeRanges = (count: number): [number, number][] =>
  Array.from({ length: Math.ceil(count / LENGTH) }, (_, page) => [
    page * LENGTH + 1,
    Math.min((page + 1) * LENGTH, count),
  ])
