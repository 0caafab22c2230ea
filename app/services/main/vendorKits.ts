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

/** Starts what may only run after the first privacy consent, one after the other. The app can do without each. */
export async function startVendorKits(): Promise<void> {
  for (const start of kits) await start().catch(reportError)
}
