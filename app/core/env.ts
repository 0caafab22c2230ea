import file from '../../environment.env?raw'

function parse(text: string): Map<string, string> {
  const lines = text.split('\n').filter((line) => line.includes('=') && !line.startsWith('#'))
  return new Map(
    lines.map((line) => {
      const end = line.indexOf('=')
      return [line.slice(0, end).trim(), line.slice(end + 1).trim()]
    }),
  )
}

const values = parse(file)

const fixed: Record<string, string> = {
  APP_CHANNEL_ALIAS: 'yingyongbao',
  APP_PLATFORM: '5',
  APP_MARKET: '5',
  APP_CHANNEL: '5',
}

function required(key: string): string {
  const value = values.get(key)
  if (value === undefined) throw new Error(`the environment file lacks ${key}`)
  return value
}

/** Values that belong to one build of the app, from the environment file. */
export const EnvConfig = {
  get: (key: string, fallback?: string | number): string =>
    fixed[key] ?? values.get(key) ?? String(fallback ?? null),
  get requestUrl() {
    return EnvConfig.get('REQUEST_URL', '')
  },
  getSYAPPId: () => required('SY_APPID_ANDROID'),
  getSmOrg: () => required('SM_ORG'),
  getSmAppID: () => required('SM_APPID'),
  getSmAndroidPublicKey: () => required('SM_ANDROID_PUBLIC_KEY'),
  getBuglyAPPId: () => required('BUGLY_APPID_ANDROID'),
}
