/** The key-value store of the device. Windows of one address share it. */
export const preferences = {
  get: (key: string): string | null => localStorage.getItem(key),
  set: (key: string, value: string): void => localStorage.setItem(key, value),
  remove: (key: string): void => localStorage.removeItem(key),
  keys: (): string[] => Object.keys(localStorage),

  /** Another window has written the key. */
  onForeignChange(key: string, listener: (value: string | null) => void): void {
    addEventListener('storage', (event) => {
      if (event.key === key || event.key === null) listener(event.newValue)
    })
  },
}

/** What this window alone remembers: it outlives a reload, not the window. */
export const windowNotes = {
  get: (key: string): string | null => sessionStorage.getItem(key),
  set: (key: string, value: string): void => sessionStorage.setItem(key, value),
  remove: (key: string): void => sessionStorage.removeItem(key),
}
