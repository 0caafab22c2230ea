import { hasHost, invokeHost } from './host'

interface FraudShieldOptions {
  organisation: string
  appId: string
  publicKey: string
}

/** Starts the fraud protection of the native app. A plain browser has none. */
export async function startFraudShield(options: FraudShieldOptions): Promise<void> {
  if (hasHost()) await invokeHost('quzo/channel', 'startFraudShield', { ...options })
}

/** The id that the fraud protection has given to this device; empty in a plain browser. */
export const getFraudDeviceId = async (): Promise<string> =>
  hasHost() ? invokeHost<string>('quzo/channel', 'getFraudDeviceId') : ''
