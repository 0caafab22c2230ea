import { fileURLToPath } from 'node:url'
import { PACE } from './people/simulatedPeople'
import { startServer } from './start'

const wanted = Number(process.env.PORT || 7317)
const built = (path: string) => fileURLToPath(new URL(path, import.meta.url))

try {
  const { port } = await startServer({
    port: wanted,
    appDir: built('../app/'),
    pace: PACE,
    phone: built('phone.js'),
    offersAwards: true,
    log: console.log,
  })
  // All data is in the memory of this process, so an unexpected error must not end it.
  process.on('uncaughtException', console.error)
  console.log(`
Kivora is running:
  http://localhost:${port}

Two users on one machine:
  http://a.localhost:${port}
  http://b.localhost:${port}

SMS codes (they also appear here), accounts and more:
  http://localhost:${port}/dev
`)
} catch (error) {
  const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
  console.error(isTaken ? `Port ${wanted} is in use. Choose another: PORT=${wanted + 1}` : error)
  process.exit(1) // timers that have already started would keep the process running
}
