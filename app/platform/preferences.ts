/** The key-value store of the device. Windows of one address share it. */
export const preferences = {
  get: (key: string): string | null => localStorage.getItem(key),
  set: (key: string, value: string): void => localStorage.setItem(key, value),

  /** Another window has written the key. */
  onForeignChange(key: string, listener: (value: string | null) => void): void {
    addEventListener('storage', (event) => {
      if (event.key === key || event.key === null) listener(event.newValue)
    })
  },
}
