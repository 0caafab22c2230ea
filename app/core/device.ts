import { invokeHost } from '@/platform/host'
import { Global } from './global'

interface DeviceInfo {
  brand?: string
  model?: string
}

let oaid: Promise<string> | undefined

/** The advertising id of the device, or 'null' if there is none. The native app is asked only once. */
const getOaid = () =>
  (oaid ??= invokeHost<string | null>('quzo/channel', 'getOaid').then(String, () => 'null'))

const hasConsent = () => Global.profile.hasAgreeFirsttimePrivacy === true

/** The identity of the device for the request headers. Withheld until the first privacy consent. */
export const DeviceManager = {
  getDeviceId: async (): Promise<string> => (hasConsent() ? getOaid() : 'tourist_android'),

  async getDeviceAgentId(): Promise<string> {
    if (!hasConsent()) return 'tourist_android'
    return invokeHost<string>('quzo/channel', 'getAndroidId').catch(() => '0')
  },

  async getDeviceBrand(): Promise<string> {
    if (!hasConsent()) return 'a:tourist'
    const info = await invokeHost<DeviceInfo>('quzo/channel', 'getDeviceInfo').catch((): DeviceInfo => ({}))
    return `a:${info.brand ?? 'unknow'}-${info.model ?? 'unknow'}`
  },
}
