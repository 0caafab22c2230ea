import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'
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
await import('./check.mjs')

const results = 'dist/tests.json'
const reports = ['--reporter=default', '--reporter=json', `--outputFile.json=${results}`]
rmSync(results, { force: true })
const tests = spawnSync('npx', ['vitest', 'run', ...reports, ...process.argv.slice(2)], {
  stdio: 'inherit',
  shell: process.platform === 'win32',
})
if (tests.status === 0) process.exit()

// A browser window can stall on a busy machine, so failed browser tests run once more. A real fault fails again.
const failed = JSON.parse(readFileSync(results, 'utf8'))
  .testResults.filter(({ status }) => status !== 'passed')
  .map(({ name }) => name)
if (failed.length === 0 || failed.some((file) => !file.includes('/e2e/'))) process.exit(1)
console.log(`Trying ${failed.length} browser test(s) again ...`)
run('npx', 'vitest', 'run', '--project', 'browser', ...failed)
