import { preferences } from './preferences'

const KEY = 'install'

/** What a link carries for the app: its query, by name. */
export type LinkData = Record<string, string>

/** Tells by which link the app was opened now, and by which it was opened first on this device. */
export const installAttribution = {
  start(onWakeUp: (data: LinkData) => void, onInstall: (data: LinkData) => void): void {
    const link = location.search
    const first = preferences.get(KEY) ?? link
    preferences.set(KEY, first)
    onInstall(Object.fromEntries(new URLSearchParams(first)))
    onWakeUp(Object.fromEntries(new URLSearchParams(link)))
  },
}
