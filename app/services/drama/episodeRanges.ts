const LENGTH = 25

/** The episodes of a drama, by the numbers of the first and the last one on each page. */
export const episodeRanges = (count: number): [number, number][] =>
  Array.from({ length: Math.ceil(count / LENGTH) }, (_, page) => [
    page * LENGTH + 1,
    Math.min((page + 1) * LENGTH, count),
  ])
