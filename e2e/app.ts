import { type Browser, type BrowserContext, type Page, chromium } from 'playwright-core'
import type { Pace } from '../server/people/simulatedPeople'
import { startServer } from '../server/start'

const FLAGS = ['--no-sandbox', '--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']

/** A running server with the built app, and browser windows on it. */
export class TestApp {
  /** All open windows, of every `TestApp`. */
  static readonly windows = new Set<Page>()

  readonly #contexts: BrowserContext[] = []

  private constructor(
    readonly server: Awaited<ReturnType<typeof startServer>>,
    readonly browser: Browser,
  ) {}

  /**
   * `offersAwards`: popups about awards open, and may cover what a test taps. `pace`: how quickly the simulated people
   * act. Without it, they only decline calls.
   */
  static async start(
    wishes: { offersAwards?: boolean; pace?: Pace; people?: number; appDir?: string } = {},
  ): Promise<TestApp> {
    const built = { appDir: 'dist/app', phone: 'dist/server/phone.js' }
    const server = await startServer({ port: 0, ...built, ...wishes })
    const browser = await chromium.launch({
      executablePath: process.env.CHROMIUM || '/usr/bin/chromium',
      args: FLAGS,
    })
    return new TestApp(server, browser)
  }

  get origin(): string {
    return `http://localhost:${this.server.port}`
  }

  /** Opens a phone-sized window with a storage of its own. `prepare` runs in it before the app. */
  async window(prepare?: () => void): Promise<Page> {
    const context = await this.browser.newContext({
      viewport: { width: 375, height: 667 },
      hasTouch: true,
      permissions: ['notifications', 'camera', 'microphone'],
    })
    context.setDefaultTimeout(30_000)
    this.#contexts.push(context)
    if (prepare) await context.addInitScript(prepare)
    const page = await context.newPage()
    TestApp.windows.add(page)
    page.once('close', () => TestApp.windows.delete(page))
    // Each tap waits until no page or popup is opening or closing: until then, the app ignores taps.
    await page.addLocatorHandler(page.locator('[class*=_shield_]'), () => Promise.resolve())
    await page.goto(this.origin)
    return page
  }

  /** Sends a request to `/dev` on the server: a GET if there is no `body`, otherwise a POST. */
  async dev<T>(path: string, body?: unknown): Promise<T> {
    const request = body === undefined ? {} : { method: 'POST', body: JSON.stringify(body) }
    const response = await fetch(`${this.origin}/dev/${path}`, {
      ...request,
      headers: { 'Content-Type': 'application/json' },
    })
    if (!response.ok) throw new Error(`/dev/${path}: ${response.status} ${await response.text()}`)
    return (await response.json()) as T
  }

  async close(): Promise<void> {
    await Promise.all(this.#contexts.map((context) => context.close()))
    await this.browser.close()
    await this.server.close()
  }
}
