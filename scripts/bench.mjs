import { build, installMissing, run } from './install.mjs'

installMissing()
build()
run(
  'npx',
  'vite',
  'build',
  '-c',
  'server/vite.config.ts',
  '--ssr',
  'bench/main.ts',
  '--outDir',
  'dist/bench',
  '-l',
  'warn',
)
await import('../dist/bench/main.js')
