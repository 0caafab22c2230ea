import type { Page } from 'playwright-core'

export interface Row {
  what: string
  value: string
  aim?: string
}

export const median = (values: number[]): number => values.toSorted((a, b) => a - b)[values.length >> 1]

/** Runs a measurement several times, one after the other. */
export async function medianOf(times: number, measure: () => Promise<number>): Promise<number> {
  const values: number[] = []
  for (let run = 0; run < times; run++) values.push(await measure())
  return median(values)
}

export const ms = (value: number) => `${Math.round(value)} ms`
export const kB = (bytes: number) => `${(bytes / 1000).toFixed(1)} kB`
export const MB = (bytes: number) => `${(bytes / 1_000_000).toFixed(1)} MB`

export async function usedMemory(page: Page): Promise<number> {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('HeapProfiler.collectGarbage')
  return (await devtools.send('Runtime.getHeapUsage')).usedSize
}
