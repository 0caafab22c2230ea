import { fileURLToPath } from 'node:url'
import { createServer } from 'vite'

const alias = { '@contract': fileURLToPath(new URL('../contract', import.meta.url)) }

/** Starts Vite, so that a script can load modules of the local server. The script has to close it at the end. */
export const serverModules = () =>
  createServer({ root: 'server', configFile: false, resolve: { alias }, server: { middlewareMode: true } })
