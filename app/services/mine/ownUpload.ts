import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import type { COSSaveScene, COSSaveType } from '@/core/enums'
import { KeptFile } from '@/core/keptFile'
import { Declined, isTold } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { takeLeftFiles } from '../media/leftFiles'
import { upload } from '../media/upload'
import { surely } from '../surely'

/** A destination of the user's uploads, such as the album: how a file is stored, and how the server adds it there. */
interface Destination {
  kind: COSSaveType
  scene: COSSaveScene
  /** Tells the server to add the stored file, and then shows it in the app. */
  add(address: string, seconds: number): Promise<unknown>
  /** Asks the server whether the file has been added. */
  has(address: string): Promise<boolean>
}

/** A destination whose uploads are kept on the device, so that a later window can finish them. */
export interface Place extends Destination {
  /** The name under which the device keeps these uploads. */
  place: string
}

/** What the device keeps of an upload. */
interface Kept {
  file: Blob
  seconds: number
  /** The address of the stored file; null until it is stored. */
  address: string | null
}

/**
 * A picture or voice on its way to the server. First the file is stored, then it is "named": the server is told to add
 * it. This goes on when the page closes. After a failure, the next `run` repeats only the steps that have not worked.
 */
export class OwnUpload {
  static #count = 0
  readonly id = ++OwnUpload.#count
  /** The share of the file that has been sent, from 0 to 1. */
  progress = 0
  isRunning = false
  /** Whether the server is being told to add the file. The upload cannot be cancelled any more. */
  isBeingNamed = false
  hasFailed = false
  /** Whether the file itself is the reason for the failure, so that another try would not help. */
  isUnusable = false
  #preview = ''
  #address: string | null
  /** Whether the server may have added the file already. */
  #isUnsure: boolean
  #isDropped = false
  #running: Promise<boolean> | null = null
  readonly #kept: KeptFile<Kept> | null

  constructor(
    readonly file: Blob,
    readonly seconds: number,
    private readonly to: Destination | Place,
    /** An upload that an earlier window has not finished. */
    left?: { kept: KeptFile<Kept>; address: string | null },
  ) {
    this.#address = left?.address ?? null
    this.#isUnsure = this.#address !== null
    this.#kept = left?.kept ?? ('place' in to ? KeptFile.make(to.place) : null)
    makeAutoObservable<this, 'to'>(this, { file: false, preview: false, to: false }, { autoBind: true })
    if (!left) void this.#keep()
  }

  /** An address at which this window can show the file, until `drop`. */
  get preview(): string {
    return (this.#preview ||= URL.createObjectURL(this.file))
  }

  /** Starts or continues the upload. True if the server has added the file. A `run` meanwhile gives the same result. */
  run(): Promise<boolean> {
    return (this.#running ??= this.#run().finally(() => (this.#running = null)))
  }

  /** Ends the upload for good: it is finished, or no longer wanted. */
  drop(): void {
    this.#isDropped = true
    this.#kept?.delete()
    URL.revokeObjectURL(this.#preview)
  }

  /** After a cancelled upload: if the server may have added the file, loads the user's files again, to show it. */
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
      // The address is kept first: with it, a later window can ask whether the file was added.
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

/** Passes to `take` each upload to this destination that an earlier window has not finished. */
export const takeUploads = (to: Place, take: (upload: OwnUpload) => void): void =>
  takeLeftFiles<Kept>(to.place, ({ file, seconds, address }, kept) =>
    take(new OwnUpload(file, seconds, to, { kept, address })),
  )

/** The uploads of pictures to one destination, the newest first. */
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

  /** Adds a picture in place of all earlier ones that are on their way. No later window sends those either. */
  replace(file: Blob): Promise<void> {
    this.list.forEach(this.drop)
    void KeptFile.forget(this.#to.place)
    return this.add(file)
  }

  /** Starts or continues the upload. True if the server has added the picture. */
  async retry(upload: OwnUpload): Promise<boolean> {
    const isDone = await upload.run()
    if (isDone || upload.isUnusable) this.drop(upload)
    return isDone
  }

  /** Cancels the upload of a picture that the user does not want any more. */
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
