import type { EndpointOptions } from '@contract/endpoint'
import { ChannelManager } from '../channel'
import { DeviceManager } from '../device'
import { EncryptUtil } from '../encrypt'
import { EnvConfig } from '../env'
import { Global } from '../global'
import { packageInfo } from '@/platform/packageInfo'

/** The headers that all requests share. The token stays after a logout, until the next login replaces it. */
const shared: Record<string, string> = {
  'Request-Version': packageInfo.version,
  'Request-Package-Mark': EnvConfig.get('REQUEST_PACKAGE_MARK', 1),
  'Request-Package-Name': packageInfo.packageName,
  'Request-Platform': ChannelManager.platform,
  'Request-Channel': ChannelManager.channel,
  'Request-Market': ChannelManager.market,
}

export function setNetToken(): void {
  const { token, id } = Global.profile
  if (token) shared['authorization'] = token
  if (id) shared['Request-Uid'] = String(id)
}

async function prepareDevice(): Promise<void> {
  shared['Request-Device-Type'] = '1'
  shared['Request-Device'] = await EncryptUtil.encrypt(await DeviceManager.getDeviceId())
  shared['Request-Device-Agent'] = await EncryptUtil.encrypt(await DeviceManager.getDeviceAgentId())
}

const preparations = {
  async device() {
    await prepareDevice()
    shared['Request-Device-Model'] = encodeURI(await DeviceManager.getDeviceBrand())
  },
  async version() {
    shared['Request-Device-Type'] = '1'
  },
  activation: prepareDevice,
}

/** The headers of one request. `header` says which headers about the device are updated first. */
export async function headersFor(header: EndpointOptions['header']): Promise<Record<string, string>> {
  if (header) await preparations[header]()
  return { ...shared }
}
