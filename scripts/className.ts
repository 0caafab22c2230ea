import { createHash } from 'node:crypto'

/** What a class is called in the browser. Short, since it stands in the style and in the code. */
export function className(name: string, _file: string, style: string): string {
  return `_${name}_${createHash('md5').update(style).digest('base64url').slice(0, 4)}`
}
