import { buildServer, installMissing } from './install.mjs'

installMissing()
buildServer()

// Makes the app log the replies of the server. Vite reads this when it is loaded, so it has to be set before.
process.env.NODE_ENV = 'development'
const { build } = await import('vite')
const watcher = await build({ logLevel: 'warn', build: { watch: {}, minify: false } })

let isRunning = false
watcher.on('event', async ({ code, result, error }) => {
  await result?.close()
  if (code === 'ERROR') console.error(error.message)
  if (code !== 'END') return
  console.log(`${new Date().toLocaleTimeString()} app built: reload the page`)
  if (isRunning) return
  isRunning = true
  await import('../dist/server/main.js')
})
