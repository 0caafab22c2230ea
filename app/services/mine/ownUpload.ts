import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import type { COSSaveScene, COSSaveType } from '@/core/enums'
import { KeptFile } from '@/core/keptFile'
import { Declined, isTold } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { takeLeftFiles } from '../media/leftFiles'
import { upload } from '../media/upload'
import { surely } from '../surely'

/** Where something goes that the user adds to his own. */
interface Destination {
  kind: COSSaveType
  scene: COSSaveScene
  /** Names the stored file to the server, and puts it among what is held. */
  add(address: string, seconds: number): Promise<unknown>
  /** Whether the server has been told of it. */
  has(address: string): Promise<boolean>
}

/** One whose uploads outlive the window. */
export interface Place extends Destination {
  /** Names it on the device. */
  place: string
}

/** What the device keeps of an upload. */
interface Kept {
  file: Blob
  seconds: number
  /** Null until it is stored. */
  address: string | null
}

/**
 * A picture or a voice on its way to the server: stored first, then named. It needs no page. One that failed waits for
 * another try and goes on where it stopped.
 */
export class OwnUpload {
  static #count = 0
  readonly id = ++OwnUpload.#count
  /** How much of the file has gone, from 0 to 1. */
  progress = 0
  isRunning = false
  /** The server is being told of it: it cannot be called back any more. */
  isBeingNamed = false
  hasFailed = false
  /** The file is not what it should be, and never will be. */
  isUnusable = false
  #preview = ''
  #address: string | null
  /** The server may have been told of it. */
  #isUnsure: boolean
  #isDropped = false
  #running: Promise<boolean> | null = null
  readonly #kept: KeptFile<Kept> | null

  constructor(
    readonly file: Blob,
    readonly seconds: number,
    private readonly to: Destination | Place,
    /** From an earlier window. */
    left?: { kept: KeptFile<Kept>; address: string | null },
  ) {
    this.#address = left?.address ?? null
    this.#isUnsure = this.#address !== null
    this.#kept = left?.kept ?? ('place' in to ? KeptFile.make(to.place) : null)
    makeAutoObservable<this, 'to'>(this, { file: false, preview: false, to: false }, { autoBind: true })
    if (!left) void this.#keep()
  }

  /** Where this window has the file, until it is dropped. */
  get preview(): string {
    return (this.#preview ||= URL.createObjectURL(this.file))
  }

  /** True when the server has it. A second call waits with the first. */
  run(): Promise<boolean> {
    return (this.#running ??= this.#run().finally(() => (this.#running = null)))
  }

  /** It is not wanted any more. */
  drop(): void {
    this.#isDropped = true
    this.#kept?.delete()
    URL.revokeObjectURL(this.#preview)
  }

  /** The server may have been told of it, although nobody heard so: then it shows among the others. */
  lookForIt(): void {
    if (this.#isUnsure) this.to.has(this.#address!).catch(() => {})
  }

  async #run(): Promise<boolean> {
    const { kind, scene, add, has } = this.to
    this.isRunning = true
    this.hasFailed = false
    try {
      const address = this.#address ?? (await upload(this.file, kind, scene, this.#advance))
      if (this.#isDropped) return false
      this.#address = address
      // A window that starts anew asks by it whether the server has been told.
      await this.#keep()
      if (this.#isUnsure && (await has(address))) return true
      if (this.#isDropped) return false
      this.#isUnsure = this.isBeingNamed = true
      await surely(
        () => add(address, this.seconds),
        () => has(address),
      )
      return true
    } catch (error) {
      this.hasFailed = true
      this.isUnusable = error instanceof Declined
      if (!isTold(error) && !this.#isDropped) Toast.show('上传失败')
      return false
    } finally {
      this.isRunning = this.isBeingNamed = false
    }
  }

  async #keep(): Promise<void> {
    await this.#kept?.set({ file: this.file, seconds: this.seconds, address: this.#address })
  }

  #advance = (share: number): void => {
    this.progress = share
  }
}

/** Hands over what earlier windows have left on its way to this place. */
export const takeUploads = (to: Place, take: (upload: OwnUpload) => void): void =>
  takeLeftFiles<Kept>(to.place, ({ file, seconds, address }, kept) =>
    take(new OwnUpload(file, seconds, to, { kept, address })),
  )

/** The pictures that are on their way to one place, the newest first. */
export class OwnUploads {
  list: OwnUpload[] = []
  readonly #to: Place

  constructor(to: Place) {
    this.#to = to
    makeAutoObservable(this, {}, { autoBind: true })
    atLogout(() => this.list.forEach(this.drop))
    takeUploads(to, this.#start)
  }

  add(file: Blob): Promise<void> {
    return this.#start(new OwnUpload(file, 0, this.#to))
  }

  async retry(upload: OwnUpload): Promise<void> {
    if ((await upload.run()) || upload.isUnusable) this.drop(upload)
  }

  /** The user has changed his mind. */
  cancel(upload: OwnUpload): void {
    this.drop(upload)
    upload.lookForIt()
  }

  drop(upload: OwnUpload): void {
    upload.drop()
    this.list = this.list.filter(({ id }) => id !== upload.id)
  }

  #start = async (added: OwnUpload): Promise<void> => {
    this.list = [added, ...this.list]
    await this.retry(added)
  }
}
