import { setting, settings } from '@contract/environment'

/** Values that belong to one build of the app, from the environment file. */
export const EnvConfig = {
  get: (key: string, fallback?: string | number): string => settings.get(key) ?? String(fallback ?? null),
  get requestUrl() {
    return EnvConfig.get('REQUEST_URL', '')
  },
  getSmOrg: () => setting('SM_ORG'),
  getSmAppID: () => setting('SM_APPID'),
  getSmAndroidPublicKey: () => setting('SM_ANDROID_PUBLIC_KEY'),
  getBuglyAPPId: () => setting('BUGLY_APPID_ANDROID'),
}
