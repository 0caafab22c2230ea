import { build, installMissing } from './install.mjs'

installMissing()
build()
await import('../dist/server/main.js')
