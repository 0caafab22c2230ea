import { preferences } from './preferences'

const KEY = 'install'

/** The query parameters of a link, by name. */
export type LinkData = Record<string, string>

/** `onWakeUp` gets the link that has opened the app now, `onInstall` the link that first opened it on this device. */
export const installAttribution = {
  start(onWakeUp: (data: LinkData) => void, onInstall: (data: LinkData) => void): void {
    const link = location.search
    const first = preferences.get(KEY) ?? link
    preferences.set(KEY, first)
    onInstall(Object.fromEntries(new URLSearchParams(first)))
    onWakeUp(Object.fromEntries(new URLSearchParams(link)))
  },
}
