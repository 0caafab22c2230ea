import { readFile, stat } from 'node:fs/promises'
import { resolve, sep } from 'node:path'
import { Content, typeOf } from './content'

const FOR_GOOD = 'public, max-age=31536000, immutable'

/**
 * How long the browser may keep a file: forever if its address contains a version. Code files have the version in their
 * name, most pictures in `?v=`.
 */
function cacheOf({ pathname, searchParams }: URL): string | undefined {
  if (pathname.startsWith('/assets/')) return FOR_GOOD
  if (!pathname.startsWith('/res/')) return undefined
  return searchParams.has('v') ? FOR_GOOD : 'public, max-age=60, stale-while-revalidate=604800'
}

/** The files of the built app. */
export class AppPages {
  readonly #root: string
  readonly #held = new Map<string, { changed: number; content: Content }>()

  constructor(directory: string) {
    this.#root = resolve(directory)
  }

  async get(url: URL): Promise<Content | null> {
    const path = decodeURIComponent(url.pathname)
    const file = resolve(this.#root, `.${path === '/' ? '/index.html' : path}`)
    if (!file.startsWith(this.#root + sep) || file.includes('\0')) return null
    const info = await stat(file).catch(() => null)
    if (!info?.isFile()) return null
    const cache = cacheOf(url)
    const key = `${file} ${cache}`
    const held = this.#held.get(key)
    if (held?.changed === info.mtimeMs) return held.content
    const content = new Content(typeOf(file), await readFile(file), cache)
    this.#held.set(key, { changed: info.mtimeMs, content })
    return content
  }
}
