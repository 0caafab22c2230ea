import { atLogout } from '@/core/account'
import { windowNotes } from '@/platform/preferences'
import { layers } from './layers'
import { Navigator } from './navigator'
import type { RouteName } from './routeTable'

const KEY = 'pages'
/** Pages that are not opened again: the reload ends the call, and the code that waits for the camera's picture. */
const BOUND = ['CALL_MAIN_PAGE', 'CAMERA']

/** Remembers the open pages while the app reloads for a new release. */
export const keptPages = {
  keep(): void {
    const pages = layers.open
      .slice(1)
      .filter(({ isPage, options }) => isPage && !BOUND.includes(options.name))
    windowNotes.set(KEY, JSON.stringify(pages.map(({ options, props }) => [options.name, props.args])))
  },

  /** Opens the remembered pages over the first page. */
  open(): void {
    const pages = JSON.parse(windowNotes.get(KEY) ?? '[]') as [RouteName, unknown][]
    windowNotes.remove(KEY)
    for (const [name, args] of pages) void Navigator.push(name as 'WALLET', (args ?? undefined) as void)
  },
}

atLogout(() => windowNotes.remove(KEY))
