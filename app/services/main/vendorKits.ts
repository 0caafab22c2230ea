import { ChannelManager } from '@/core/channel'
import { DeviceManager } from '@/core/device'
import { EnvConfig } from '@/core/env'
import { startAnalytics } from '@/platform/analytics'
import { reportError, startCrashReporter } from '@/platform/crashReporter'
import { startFraudShield } from '@/platform/fraudShield'
import { InstallManager } from './installManager'
import { UserModel } from '../mine/userModel'

const kits = [
  async () => InstallManager.init(),
  () => startAnalytics(ChannelManager.umengChannel),
  async () =>
    startCrashReporter(EnvConfig.getBuglyAPPId(), {
      deviceModel: await DeviceManager.getDeviceBrand(),
      channel: ChannelManager.umengChannel,
      userId: UserModel.userInfo?.show_number,
    }),
  () =>
    startFraudShield({
      organisation: EnvConfig.getSmOrg(),
      appId: EnvConfig.getSmAppID(),
      publicKey: EnvConfig.getSmAndroidPublicKey(),
    }),
]

/**
 * Starts the kits of other companies, one after the other. They may run only after the first privacy consent, and the
 * app works without each of them.
 */
export async function startVendorKits(): Promise<void> {
  for (const start of kits) await start().catch(reportError)
}
