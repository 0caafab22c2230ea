import { readFile, stat } from 'node:fs/promises'
import { resolve, sep } from 'node:path'
import { Content, typeOf } from './content'

/** What the browser may keep: code has its version in its name; pictures are renewed behind the scenes. */
const cached: Record<string, string> = {
  assets: 'public, max-age=31536000, immutable',
  res: 'public, max-age=60, stale-while-revalidate=604800',
}

/** The files of the built app. */
export class AppPages {
  readonly #root: string
  readonly #held = new Map<string, { changed: number; content: Content }>()

  constructor(directory: string) {
    this.#root = resolve(directory)
  }

  async get(path: string): Promise<Content | null> {
    const file = resolve(this.#root, `.${path === '/' ? '/index.html' : path}`)
    if (!file.startsWith(this.#root + sep) || file.includes('\0')) return null
    const info = await stat(file).catch(() => null)
    if (!info?.isFile()) return null
    const held = this.#held.get(file)
    if (held?.changed === info.mtimeMs) return held.content
    const content = new Content(typeOf(file), await readFile(file), cached[path.split('/')[1]!])
    this.#held.set(file, { changed: info.mtimeMs, content })
    return content
  }
}
