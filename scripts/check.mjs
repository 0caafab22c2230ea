import { installMissing, run } from './install.mjs'

installMissing()
run('npx', 'oxfmt', '--check', '.')
run('npx', 'oxlint')
run('npx', 'tsc', '--noEmit')
