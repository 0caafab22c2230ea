import { preferences } from './preferences'

const SWITCH = 'kivora.carrier'
const SIMULATED_NUMBER = '13900000000'

/**
 * Login with the number that the phone's carrier confirms. A browser knows no carrier: at `/dev`, a developer can
 * switch on a simulated one, whose tokens the local server accepts.
 */
export const oneKeyLogin = {
  /** Gets ready to ask the carrier. False if the carrier offers no login. */
  prepare: async (): Promise<boolean> => preferences.get(SWITCH) === 'on',

  /** The number without its middle digits, as the carrier shows it. */
  number: SIMULATED_NUMBER.replace(/^(\d{3})\d{4}/, '$1****'),

  async getToken(): Promise<string> {
    const reply = await fetch('/dev/carrier', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ mobile: SIMULATED_NUMBER }),
    })
    if (!reply.ok) throw new Error(`carrier: HTTP ${reply.status}`)
    return ((await reply.json()) as { token: string }).token
  },
}
