const TIMEOUT = 5000

/**
 * Whether the server has another release than this window runs: the start page then names other scripts. False if the
 * server does not answer.
 */
export async function isOutdated(): Promise<boolean> {
  const own = [...document.querySelectorAll('script[type=module][src]')].map((code) =>
    code.getAttribute('src')!,
  )
  try {
    const reply = await fetch('/', { cache: 'no-store', signal: AbortSignal.timeout(TIMEOUT) })
    const page = await reply.text()
    // Some networks answer with a page of their own, such as the login page of a hotel.
    return page.includes('<title>Kivora</title>') && !own.every((address) => page.includes(address))
  } catch {
    return false
  }
}
