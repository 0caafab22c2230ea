const PATIENCE = 10_000

/**
 * Asks a vendor to check that a living person is in front of the camera. Resolves with the number of the check, which
 * is valid once and for this user only. The local server replaces the vendor: it issues the number, but sees no face.
 */
export async function liveCheckNumber(userId: number): Promise<string> {
  const reply = await fetch('/h5/live_check', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ user: userId }),
    signal: AbortSignal.timeout(PATIENCE),
  })
  if (!reply.ok) throw new Error(`live check: HTTP ${reply.status}`)
  return ((await reply.json()) as { number: string }).number
}
