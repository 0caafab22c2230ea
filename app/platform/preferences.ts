/** A key-value store of the browser. If the browser refuses to store anything, its values only last until a reload. */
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

/** Null if the browser refuses storage: some web views then have null in `window`, browsers throw an error. */
function storageOf(name: 'localStorage' | 'sessionStorage'): Storage | null {
  try {
    return window[name]
  } catch {
    return null
  }
}

/** The key-value store of the device. All windows of this origin share it. */
export const preferences = {
  ...open('localStorage'),

  /** Calls `listener` when another window has changed the value of `key`, or deleted it (null). */
  onForeignChange(key: string, listener: (value: string | null) => void): void {
    addEventListener('storage', (event) => {
      if (event.key === key || event.key === null) listener(event.newValue)
    })
  },
}

/** A key-value store for this window alone. Its values outlive a reload, but not the window. */
export const windowNotes = open('sessionStorage')
