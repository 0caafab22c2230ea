import { build, installMissing, run } from './install.mjs'

installMissing()
build()
run(
  'npx',
  ...'vite build -l warn -c server/vite.config.ts --ssr bench/main.ts --outDir dist/bench'.split(' '),
)
await import('../dist/bench/main.js')
