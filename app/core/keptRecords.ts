import type { Codec } from '@contract/codec'
import { preferences } from '@/platform/preferences'
import { atLogout } from './account'
import { Global } from './global'
import { afterOtherWindow } from './otherWindow'

/**
 * Small records that the signed-in user must not lose when the page closes. Each is stored on the device under its own
 * key, so that windows do not overwrite each other's records. A logout deletes them.
 */
export class KeptRecords<T> {
  #owner: number | null = null
  #held = new Map<string, T>()

  constructor(
    private readonly name: string,
    private readonly codec: Codec<T>,
  ) {
    atLogout(() => this.#clear())
    afterOtherWindow(() => (this.#owner = null))
  }

  get(key: string): T | undefined {
    return this.#all.get(key)
  }

  entries(): [key: string, record: T][] {
    return [...this.#all]
  }

  set(key: string, record: T): void {
    this.#all.set(key, record)
    try {
      preferences.set(this.#prefix + key, JSON.stringify(this.codec.write(record)))
    } catch (error) {
      // If the device has no room, the record is lost when the page closes.
      console.warn(`【Kivora】<${this.name}>:not stored`, error)
    }
  }

  delete(key: string): void {
    this.#all.delete(key)
    preferences.remove(this.#prefix + key)
  }

  get #prefix(): string {
    return `${this.name}/${this.#owner}/`
  }

  /** The records of the signed-in user. They are read from the device when they are first needed. */
  get #all(): Map<string, T> {
    const { id } = Global.profile
    if (id !== this.#owner) {
      this.#owner = id
      this.#held = new Map(this.#stored(this.#prefix).flatMap((key) => this.#read(key)))
    }
    return this.#held
  }

  #stored(prefix: string): string[] {
    return preferences.keys().filter((key) => key.startsWith(prefix))
  }

  #read(key: string): [string, T][] {
    try {
      return [[key.slice(this.#prefix.length), this.codec.read(JSON.parse(preferences.get(key)!))]]
    } catch {
      preferences.remove(key)
      return []
    }
  }

  #clear(): void {
    this.#held = new Map()
    this.#owner = null
    for (const key of this.#stored(`${this.name}/`)) preferences.remove(key)
  }
}
