import { buildServer, installMissing } from './install.mjs'

installMissing()
buildServer()

// Makes the app log the replies of the server. Vite reads this when it is loaded, so it has to be set before.
process.env.NODE_ENV = 'development'
const { build } = await import('vite')
const watcher = await build({ logLevel: 'warn', build: { watch: {}, minify: false } })

let isRunning = false
watcher.on('event', async ({ code, result }) => {
  // Vite reports failed builds itself.
  if (code !== 'BUNDLE_END') return
  await result.close()
  console.log(`${new Date().toLocaleTimeString()} app built: reload the page`)
  if (isRunning) return
  isRunning = true
  await import('../dist/server/main.js')
})
