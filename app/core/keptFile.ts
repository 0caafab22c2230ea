import { keptFiles } from '@/platform/keptFiles'
import { lockForWindow } from '@/platform/windowLock'
import { Global } from './global'

const prefixOf = (place: string) => `${place}/${Global.profile.id}/`

/**
 * A file that the signed-in user has made, with what is known of it, until the server has it. It belongs to one window;
 * when that has gone, also by a reload, the next one takes it over.
 */
export class KeptFile<T> {
  /** What is written and deleted comes in this order. */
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

  /** Those that earlier windows have left in this place, the oldest first. */
  static async left<T>(place: string): Promise<[KeptFile<T>, T][]> {
    const prefix = prefixOf(place)
    const taken: [KeptFile<T>, T][] = []
    for (const key of await keptFiles.keys().catch(() => []))
      if (key.startsWith(prefix) && (await lockForWindow(key))) {
        const record = (await keptFiles.get(key).catch(() => null)) as T | null | undefined
        if (record) taken.push([new KeptFile(key), record])
      }
    return taken
  }

  /** Resolves once a window that starts anew would find it so. */
  set(record: T): Promise<unknown> {
    return this.#then(() => keptFiles.set(this.key, record))
  }

  delete(): void {
    void this.#then(() => keptFiles.delete(this.key))
  }

  /** Without room on the device it still lives as long as the window. */
  #then(act: () => Promise<unknown>): Promise<unknown> {
    return (this.#last = this.#last
      .then(act)
      .catch((error) => console.warn('【Kivora】<file>:not stored', error)))
  }
}
