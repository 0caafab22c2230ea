const PATIENCE = 10_000

/**
 * The vendor of the live check, who keeps each check under a number that counts once and for one user. Here the local
 * server issues it, and nobody looks at the face.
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
