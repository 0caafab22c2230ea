import text from '../environment.env?raw'

const values = new Map(
  text
    .split(/\r?\n/)
    .filter((line) => line.includes('=') && !line.startsWith('#'))
    .map((line) => {
      const at = line.indexOf('=')
      return [line.slice(0, at).trim(), line.slice(at + 1).trim()] as const
    }),
)

export function setting(key: string): string {
  const value = values.get(key)
  if (value === undefined) throw new Error(`environment.env lacks ${key}`)
  return value
}
