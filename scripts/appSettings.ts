import { readFile } from 'node:fs/promises'
import type { Plugin } from 'vite'

/** Gives the app the environment file without the `SERVER_…` settings, which only the server may know. */
export const appSettings: Plugin = {
  name: 'app-settings',
  enforce: 'pre',
  async load(id) {
    const [file, query] = id.split('?') as [string, string?]
    if (query !== 'raw' || !file.endsWith('/environment.env')) return null
    this.addWatchFile(file)
    const text = await readFile(file, 'utf8')
    return `export default ${JSON.stringify(text.replace(/^\s*SERVER_.*$/gm, ''))}`
  },
}
