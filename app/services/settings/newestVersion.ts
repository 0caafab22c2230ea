import type { VersionRsp } from '@contract/records/config'
import { SystemConfig } from '@/core/systemConfig'
import { packageInfo } from '@/platform/packageInfo'
import { Held } from '@/core/held'

/** The newest version of the app. */
export const NewestVersion = new Held<VersionRsp>(SystemConfig.getVersion, 0)

export const isNewer = ({ version }: VersionRsp): boolean =>
  version > Number.parseInt(packageInfo.buildNumber, 10)
