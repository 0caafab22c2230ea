import type { IntimacyConfigItem, IntimacyRuleItem } from '@contract/records/chat'

/** The number of the level that an intimacy has reached; 0 before the first. */
export const currentLevel = (levels: IntimacyConfigItem[], intimacy: number): number =>
  levels.findLast(({ exp }) => exp <= intimacy)?.level ?? 0

/** What a pair still lacks to reach a limit. */
export const missingTo = (limit: number, intimacy: number): string => `${(limit - intimacy).toFixed(2)}°C`

/** How much intimacy one coin adds. */
export function growthRate(rules: IntimacyRuleItem[], intimacy: number): number {
  const next = rules.findIndex(({ coin }) => coin > intimacy)
  const passed = next < 0 ? rules : rules.slice(0, next)
  return passed.at(-1)?.intimacy ?? 0
}
