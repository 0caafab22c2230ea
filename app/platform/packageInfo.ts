export const packageInfo = {
  appName: 'Kivora',
  packageName: 'com.kivora.app',
  version: '1.0.0',
  buildNumber: '1',
}
