import { existsSync } from 'node:fs'
import { build, installMissing, run } from './install.mjs'

installMissing()

const browsers = [
  process.env.CHROMIUM,
  '/usr/bin/chromium',
  '/usr/bin/chromium-browser',
  '/usr/bin/google-chrome',
]
process.env.CHROMIUM = browsers.find((path) => path && existsSync(path)) ?? ''
if (!process.env.CHROMIUM) {
  console.error(
    'The tests need Chromium: `apt-get install chromium`, or set CHROMIUM to the path of the browser.',
  )
  process.exit(1)
}

build()
run('npx', 'oxfmt', '--check', '.')
run('npx', 'oxlint')
run('npx', 'tsc', '--noEmit')
run('npx', 'vitest', 'run', ...process.argv.slice(2))
