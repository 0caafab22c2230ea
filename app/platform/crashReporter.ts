import { hasHost, invokeHost } from './host'

/** Logs an error in the console, and reports it to the crash reporter of the native app, if there is one. */
export function reportError(error: unknown): void {
  console.error(error)
  if (!hasHost()) return
  const { message, stack } = error instanceof Error ? error : new Error(String(error))
  // A failed report is ignored: as an uncaught error it would be reported in turn.
  invokeHost('zorvbugly', 'postException', { crash_message: message, crash_detail: stack ?? '' }).catch(
    () => {},
  )
}

/** Reports uncaught errors from now on, except those for which `ignored` returns true. */
export function guardAgainstCrashes(ignored: (error: unknown) => boolean): void {
  const handle = (event: Event, error: unknown) => {
    event.preventDefault()
    if (!ignored(error)) reportError(error)
  }
  addEventListener('error', (event) => handle(event, event.error ?? event.message))
  addEventListener('unhandledrejection', (event) => handle(event, event.reason))
}

interface CrashContext {
  deviceModel: string
  channel: string
  /** The user's public number, not the account id; missing while signed out. */
  userId?: string
}

/** Starts the crash reporter of the native app. */
export async function startCrashReporter(
  appId: string,
  { deviceModel, channel, userId }: CrashContext,
): Promise<void> {
  if (!hasHost()) return
  await invokeHost('zorvbugly', 'init', { appId, showLog: false })
  await invokeHost('zorvbugly', 'setDeviceModel', { deviceModel })
  await invokeHost('zorvbugly', 'setAppChannel', { channel })
  await setCrashUser(userId)
}

/** Tells the crash reporter who is signed in now. */
export async function setCrashUser(userId?: string): Promise<void> {
  if (userId && hasHost()) await invokeHost('zorvbugly', 'setUserId', { userId })
}
