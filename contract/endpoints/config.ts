import { endpoint, nothing } from '../endpoint'
import { OpenAppConfigRsp, SystemConfigRsp, VersionReq, VersionRsp } from '../records/config'

// Both configurations and the version.
export const openAppConfig = endpoint('/system/open_app_config', nothing, OpenAppConfigRsp, {
  header: 'version',
})
export const systemConfig = endpoint('/system/config', nothing, SystemConfigRsp, { header: 'device' })
export const version = endpoint('/system/version', VersionReq, VersionRsp, { header: 'device' })
