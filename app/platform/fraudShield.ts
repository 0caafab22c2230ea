import { hasHost, invokeHost } from './host'

interface FraudShieldOptions {
  organisation: string
  appId: string
  publicKey: string
}

/** Starts the device-risk kit of the host. A browser has none. */
export async function startFraudShield(options: FraudShieldOptions): Promise<void> {
  if (hasHost()) await invokeHost('quzo/channel', 'startFraudShield', { ...options })
}

/** The device id of the device-risk kit; empty where there is none. */
export const getFraudDeviceId = async (): Promise<string> =>
  hasHost() ? invokeHost<string>('quzo/channel', 'getFraudDeviceId') : ''
