import type { IntimacyConfigItem, IntimacyRuleItem } from '@contract/records/chat'

/** The last entry of an ascending list for which `isAhead` is false. */
function lastPassed<Entry>(entries: Entry[], isAhead: (entry: Entry) => boolean): Entry | undefined {
  const next = entries.findIndex(isAhead)
  return next < 0 ? entries.at(-1) : entries[next - 1]
}

const reached = (levels: IntimacyConfigItem[], intimacy: number) =>
  lastPassed(levels, ({ exp }) => exp > intimacy)

/** The name of the level that an intimacy has reached. */
export const levelName = (levels: IntimacyConfigItem[], intimacy: number): string =>
  reached(levels, intimacy)?.label ?? '相识是缘'

/** The number of the level that an intimacy has reached; 0 before the first level. */
export const currentLevel = (levels: IntimacyConfigItem[], intimacy: number): number =>
  reached(levels, intimacy)?.level ?? 0

/** How much intimacy a pair still needs to reach a limit, as text. */
export const missingTo = (limit: number, intimacy: number): string => `${(limit - intimacy).toFixed(2)}°C`

/** How much intimacy one coin adds. */
export const growthRate = (rules: IntimacyRuleItem[], intimacy: number): number =>
  lastPassed(rules, ({ coin }) => coin > intimacy)?.intimacy ?? 0
