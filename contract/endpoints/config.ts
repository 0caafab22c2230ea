import { endpoint, nothing } from '../endpoint'
import {
  BannerReq,
  BannerRsp,
  OpenAppConfigRsp,
  SystemConfigRsp,
  VersionReq,
  VersionRsp,
} from '../records/config'

// The configurations for everybody and for signed-in users, the newest version of the app, and the banners.
export const openAppConfig = endpoint('/system/open_app_config', nothing, OpenAppConfigRsp, {
  header: 'version',
})
export const systemConfig = endpoint('/system/config', nothing, SystemConfigRsp, { header: 'device' })
export const version = endpoint('/system/version', VersionReq, VersionRsp, { header: 'device' })
export const banner = endpoint('/system/banner', BannerReq, BannerRsp)
