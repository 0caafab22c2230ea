import { fileURLToPath } from 'node:url'
import { createServer } from 'vite'

const alias = { '@contract': fileURLToPath(new URL('../contract', import.meta.url)) }

/** Loads modules of the local server for a script, which closes it at its end. */
export const serverModules = () =>
  createServer({ root: 'server', configFile: false, resolve: { alias }, server: { middlewareMode: true } })
