type Arguments = Record<string, unknown>

declare global {
  interface Window {
    /** Set by the native application that shows the app in its web view. */
    kivoraHost?: { invoke(channel: string, method: string, args: Arguments): Promise<unknown> }
  }
}

export const hasHost = (): boolean => window.kivoraHost !== undefined

/** Calls a method of the native application. Fails in a plain browser. */
export async function invokeHost<T>(channel: string, method: string, args: Arguments = {}): Promise<T> {
  if (!window.kivoraHost) throw new Error(`no host for ${channel}.${method}`)
  return (await window.kivoraHost.invoke(channel, method, args)) as T
}
