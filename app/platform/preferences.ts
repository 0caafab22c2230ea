/** A key-value store of the browser. Some refuse to keep anything: then it lives as long as the window. */
function open(name: 'localStorage' | 'sessionStorage') {
  const storage = storageOf(name)
  if (storage)
    return {
      get: (key: string): string | null => storage.getItem(key),
      set: (key: string, value: string): void => storage.setItem(key, value),
      remove: (key: string): void => storage.removeItem(key),
      keys: (): string[] => Object.keys(storage),
    }
  const held = new Map<string, string>()
  return {
    get: (key: string): string | null => held.get(key) ?? null,
    set: (key: string, value: string): void => void held.set(key, value),
    remove: (key: string): void => void held.delete(key),
    keys: (): string[] => [...held.keys()],
  }
}

/** Web views have null there, browsers fail. */
function storageOf(name: 'localStorage' | 'sessionStorage'): Storage | null {
  try {
    return window[name]
  } catch {
    return null
  }
}

/** The key-value store of the device. Windows of one address share it. */
export const preferences = {
  ...open('localStorage'),

  /** Another window has written the key. */
  onForeignChange(key: string, listener: (value: string | null) => void): void {
    addEventListener('storage', (event) => {
      if (event.key === key || event.key === null) listener(event.newValue)
    })
  },
}

/** What this window alone remembers: it outlives a reload, not the window. */
export const windowNotes = open('sessionStorage')
