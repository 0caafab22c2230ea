import { hasHost, invokeHost } from './host'

/** Hands an error that nobody handled to the crash reporter of the host; the console has it in any case. */
export function reportError(error: unknown): void {
  console.error(error)
  if (!hasHost()) return
  const { message, stack } = error instanceof Error ? error : new Error(String(error))
  // A report that cannot be delivered is not reported again.
  invokeHost('zorvbugly', 'postException', { crash_message: message, crash_detail: stack ?? '' }).catch(
    () => {},
  )
}

/** From now on every uncaught error is reported. */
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
  /** The number by which people know the user; none while signed out. */
  userId?: string
}

/** Starts the crash reporter of the host. */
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
