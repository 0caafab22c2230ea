import { hasHost, invokeHost } from './host'

/** Starts the usage statistics of the native app. A plain browser has none. */
export async function startAnalytics(channel: string): Promise<void> {
  if (hasHost()) await invokeHost('quzo/channel', 'startAnalytics', { channel })
}

/** Starts to report the installation of the app to advertisers. */
export async function startBDASignalUpload(channel: string): Promise<void> {
  if (hasHost()) await invokeHost('quzo/channel', 'startBDASignalUpload', { channel })
}
