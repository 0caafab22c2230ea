import { keptFiles } from '@/platform/keptFiles'
import { lockForWindow } from '@/platform/windowLock'
import { Global } from './global'

const prefixOf = (place: string) => `${place}/${Global.profile.id}/`

/** The keys of the user's files that all windows have stored under `place`, oldest first. */
async function keysOf(place: string): Promise<string[]> {
  const prefix = prefixOf(place)
  const keys = await keptFiles.keys().catch(() => [])
  return keys.filter((key) => key.startsWith(prefix))
}

/**
 * A record with a file of the signed-in user, stored on the device until the server has it. It belongs to one window.
 * When that window is closed or reloaded, the next one can take the record over with `left`.
 */
export class KeptFile<T> {
  /** The last write or deletion. The next one waits for it. */
  #last: Promise<unknown>

  private constructor(
    private readonly key: string,
    isMine: Promise<unknown> = Promise.resolve(),
  ) {
    this.#last = isMine
  }

  static make<T>(place: string): KeptFile<T> {
    const key = `${prefixOf(place)}${Date.now()}-${crypto.getRandomValues(new Uint32Array(2)).join('')}`
    return new KeptFile(key, lockForWindow(key))
  }

  /** Takes over the files that closed windows have left under `place`, oldest first. */
  static async left<T>(place: string): Promise<[KeptFile<T>, T][]> {
    const taken: [KeptFile<T>, T][] = []
    for (const key of await keysOf(place))
      if (await lockForWindow(key)) {
        const record = (await keptFiles.get(key).catch(() => null)) as T | null | undefined
        if (record) taken.push([new KeptFile(key), record])
      }
    return taken
  }

  /** Deletes what all windows have stored under `place` until now. */
  static async forget(place: string): Promise<void> {
    for (const key of await keysOf(place)) await keptFiles.delete(key).catch(() => {})
  }

  /** Resolves when the record is stored, or cannot be stored. */
  set(record: T): Promise<unknown> {
    return this.#then(() => keptFiles.set(this.key, record))
  }

  delete(): void {
    void this.#then(() => keptFiles.delete(this.key))
  }

  /** Never fails: if the device has no room, the window still has the file itself. */
  #then(act: () => Promise<unknown>): Promise<unknown> {
    return (this.#last = this.#last
      .then(act)
      .catch((error) => console.warn('【Kivora】<file>:not stored', error)))
  }
}
