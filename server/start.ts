import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { setting } from '@contract/environment'
import { FORGET } from '@contract/storage'
import { answerApi } from './api/api'
import { answerDev } from './dev/dev'
import { startReading } from './feed/readers'
import { addPosts } from './feed/seed'
import { Files, FILES_ROOT } from './media/files'
import { H5_ROOT } from './web/agreements'
import { answerH5 } from './web/h5'
import { addAgent } from './agency/seed'
import { AppPages } from './http/appPages'
import { HttpError } from './http/body'
import { respond, send } from './http/content'
import { SimulatedPeople, type Pace } from './people/simulatedPeople'
import { Matchmaker } from './people/matchmaker'
import { Phones } from './people/phones'
import { openHelpDesk } from './help/helpDesk'
import { Relay } from './im/relay'
import { addPeople, addOfficialAccount } from './people/seed'
import { answerForget, answerUpload } from './media/uploads'
import { MINUTE } from './time'
import { deleteLeft } from './settings/deletion'
import { World } from './world'

interface ServerOptions {
  /** 0 takes any free port. */
  port: number
  /** The folder of the built app. */
  appDir: string
  /** The number of made-up people; `PEOPLE` by default. */
  people?: number
  /** How quickly simulated people write, look for matches, and comment on posts. Without it, they do none of this. */
  pace?: Pace
  /** The built program with which simulated people answer calls. If this or `pace` is missing, they decline. */
  phone?: string
  /**
   * Whether users are offered activities, the daily sign-in and awards for answers, and see popups about finished
   * tasks. Most tests leave this out, so that no popups appear by themselves.
   */
  offersAwards?: boolean
  now?: () => number
  log?: (line: string) => void
}

export interface RunningServer {
  port: number
  world: World
  close(): Promise<void>
}

const PEOPLE = 60
const POSTS = 120

/**
 * Starts a server for pages, API, files and messages on one port. Each server has a `World` of its own, so that several
 * can run in one process.
 */
export async function startServer(options: ServerOptions): Promise<RunningServer> {
  const world = new World(options.now, options.log)
  world.tasks.offersAwards = options.offersAwards ?? false
  addOfficialAccount(world)
  openHelpDesk(world)
  addPeople(world, options.people ?? PEOPLE)
  addPosts(world, POSTS)
  if (options.people !== 0) addAgent(world)
  world.pool.tick()
  const pages = new AppPages(options.appDir)
  const files = new Files(world)
  const api = new URL(setting('REQUEST_URL'), 'http://localhost').pathname

  async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const url = new URL(request.url ?? '/', 'http://localhost')
    const path = url.pathname
    if (path.startsWith(`${api}/`)) return answerApi(world, path.slice(api.length), request, response)
    if (path.startsWith(H5_ROOT)) return answerH5(world, url, request, response)
    if (path === '/dev' || path.startsWith('/dev/')) return answerDev(world, url, request, response)
    if (path === FILES_ROOT + FORGET) return answerForget(response)
    if (path.startsWith(FILES_ROOT) && request.method === 'PUT')
      return answerUpload(world, path, request, response)
    const content = await (path.startsWith(FILES_ROOT) ? files.get(url, request) : pages.get(url))
    if (!content) throw new HttpError(404, 'not found')
    return send(request, response, content)
  }

  const server = createServer((request, response) => {
    answer(request, response).catch((error: unknown) => {
      const isBadAddress =
        error instanceof URIError || (error as NodeJS.ErrnoException).code === 'ERR_INVALID_URL'
      const status = error instanceof HttpError ? error.status : isBadAddress ? 400 : 500
      if (status === 500) world.log(`${request.url}: ${error instanceof Error ? error.stack : String(error)}`)
      if (response.headersSent) return response.destroy()
      // The rest of a request that was too large is never read. The connection must not be used again: the next request
      // would be lost behind that rest.
      if (request.readableAborted) response.setHeader('Connection', 'close')
      response.setHeader('Content-Type', 'text/plain; charset=utf-8')
      respond(response, status, error instanceof HttpError ? error.message : 'the server could not answer')
    })
  })
  const relay = new Relay(world, server)
  const clock = setInterval(() => {
    world.wardrobe.undress()
    deleteLeft(world)
    world.pool.tick()
    world.agencies.tick()
  }, MINUTE)
  const { pace } = options
  const people = pace && new SimulatedPeople(world, pace)
  if (pace) startReading(world, pace)
  const phones = people && options.phone && new Phones(world, options.phone, people)
  const matchmaker = pace && new Matchmaker(world, pace)
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen(options.port, '127.0.0.1', resolve)
  })
  return {
    port: (server.address() as AddressInfo).port,
    world,
    close: () =>
      new Promise((resolve) => {
        clearInterval(clock)
        people?.stop()
        matchmaker?.stop()
        if (phones) phones.stop()
        relay.close()
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}
