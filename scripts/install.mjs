import { spawnSync } from 'node:child_process'
import { statSync } from 'node:fs'

const timeOf = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** Runs a command in the foreground. If the command fails, this process ends, too. */
export function run(command, ...args) {
  const { status } = spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0) process.exit(status ?? 1)
}

/** Installs the packages if they are missing, or older than the lock file. */
export function installMissing() {
  if (timeOf('node_modules/.package-lock.json') >= timeOf('package-lock.json')) return
  console.log('Installing packages ...')
  // With `--engine-strict`, this fails if Node.js is too old. Otherwise npm would skip optional packages, which would
  // still be missing after an update of Node.js.
  run('npm', 'ci', '--engine-strict', '--include=dev', '--no-audit', '--no-fund')
}

/** Builds the local server into dist/. */
export const buildServer = () =>
  run('npx', 'vite', 'build', '--logLevel', 'warn', '--config', 'server/vite.config.ts')

/** Builds the app and the local server into dist/. */
export function build() {
  run('npx', 'vite', 'build', '--logLevel', 'warn')
  buildServer()
}
