const TIMEOUT = 5000

/** Whether the server has another release than this window runs: its page then names other code. */
export async function isOutdated(): Promise<boolean> {
  const own = [...document.querySelectorAll('script[type=module][src]')].map((code) =>
    code.getAttribute('src')!,
  )
  try {
    const reply = await fetch('/', { cache: 'no-store', signal: AbortSignal.timeout(TIMEOUT) })
    const page = await reply.text()
    // A hotel's login page is no release.
    return page.includes('<title>Kivora</title>') && !own.every((address) => page.includes(address))
  } catch {
    return false
  }
}
