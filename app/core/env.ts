import { setting, settings } from '@contract/environment'

const fixed: Record<string, string> = {
  APP_CHANNEL_ALIAS: 'yingyongbao',
  APP_PLATFORM: '5',
  APP_MARKET: '5',
  APP_CHANNEL: '5',
}

/** The settings of this build of the app: the `fixed` ones, and those in the environment file. */
export const EnvConfig = {
  get: (key: string, fallback?: string | number): string =>
    fixed[key] ?? settings.get(key) ?? String(fallback ?? null),
  get requestUrl() {
    return EnvConfig.get('REQUEST_URL', '')
  },
  getSYAPPId: () => setting('SY_APPID_ANDROID'),
  // "Sm" is the fraud shield, "Bugly" the crash reporter.
  getSmOrg: () => setting('SM_ORG'),
  getSmAppID: () => setting('SM_APPID'),
  getSmAndroidPublicKey: () => setting('SM_ANDROID_PUBLIC_KEY'),
  getBuglyAPPId: () => setting('BUGLY_APPID_ANDROID'),
}
