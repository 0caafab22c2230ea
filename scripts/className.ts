import { createHash } from 'node:crypto'

/** The name of a CSS class in the browser. It is short, since style sheets and scripts repeat it. */
export function className(name: string, _file: string, style: string): string {
  return `_${name}_${createHash('md5').update(style).digest('base64url').slice(0, 4)}`
}
