import { createHash } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin as StylePlugin } from 'postcss'
import type { Plugin } from 'vite'

/** Returns a text that changes with any file of a folder. */
function versionOf(folder: string): string {
  const hash = createHash('md5')
  const entries = readdirSync(folder, { recursive: true, withFileTypes: true })
  const files = entries
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) => join(parentPath, name))
  for (const file of files.sort()) hash.update(file.slice(folder.length)).update(readFileSync(file))
  return hash.digest('hex').slice(0, 8)
}

/** Adds a common version to the addresses of all pictures and fonts, so that browsers may cache them forever. */
export function versioned(folder: string): { page: Plugin; styles: StylePlugin } {
  const version = versionOf(folder)
  const mark = (text: string) => text.replace(/\/res\/[\w/-]+\.\w+/g, `$&?v=${version}`)
  return {
    page: {
      name: 'versioned-pictures',
      config: () => ({ define: { 'import.meta.env.PICTURES': JSON.stringify(`?v=${version}`) } }),
      transformIndexHtml: mark,
    },
    styles: {
      postcssPlugin: 'versioned-pictures',
      Declaration(declaration) {
        if (!declaration.value.includes('?v=')) declaration.value = mark(declaration.value)
      },
    },
  }
}
