import file from '../environment.env?raw'

/** The settings of `environment.env`. App and server share keys that sign and encrypt what they send each other. */
export const settings = new Map(
  file
    .split(/\r?\n/)
    .filter((line) => line.includes('=') && !line.startsWith('#'))
    .map((line) => {
      const end = line.indexOf('=')
      return [line.slice(0, end).trim(), line.slice(end + 1).trim()] as const
    }),
)

export function setting(key: string): string {
  const value = settings.get(key)
  if (value === undefined) throw new Error(`the environment file lacks ${key}`)
  return value
}
