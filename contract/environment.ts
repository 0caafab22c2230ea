import file from '../environment.env?raw'

/** What the environment file sets. Its keys sign and encrypt what crosses the wire, so both sides read it. */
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
