import { hasHost, invokeHost } from './host'

/** Ends the app. A browser window cannot close itself: it ends on a page that says so. */
export function closeApp(): void {
  if (hasHost()) void invokeHost('quzo/channel', 'closeApp')
  else location.replace('/closed.html')
}
