import { hasHost, invokeHost } from './host'

/** Ends the app. A browser window cannot close itself, so it shows a page that says that the app is closed. */
export function closeApp(): void {
  if (hasHost()) void invokeHost('quzo/channel', 'closeApp')
  else location.replace('/closed.html')
}
