import { makeObservable, observable } from 'mobx'
import type { COSSaveType } from '@/core/enums'
import { Declined } from '@/core/net/failures'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { readVideo } from '@/platform/videos'
import { notePrepared, prepareFile, upload } from '../media/upload'

/** How long a video may be, in seconds. */
export const SHORTEST = 5
export const LONGEST = 15

/** A file as the device keeps it. */
interface KeptFile {
  file: Blob
  kind: COSSaveType
  address: string | null
}

/** A file of a post that is being written, ready for upload. While it has an `address`, it is not uploaded again. */
export class PostFile {
  static #count = 0
  readonly id = ++PostFile.#count
  readonly preview: string

  constructor(
    private readonly file: Blob,
    private readonly kind: COSSaveType,
    /** Null until the file is uploaded. */
    public address: string | null = null,
  ) {
    this.preview = URL.createObjectURL(file)
    notePrepared(file)
    makeObservable(this, { address: observable })
  }

  static readonly read = ({ file, kind, address }: KeptFile) => new PostFile(file, kind, address)

  get kept(): KeptFile {
    return { file: this.file, kind: this.kind, address: this.address }
  }

  async store(): Promise<void> {
    this.address ??= await upload(this.file, this.kind, 'DYNAMIC')
  }

  drop(): void {
    URL.revokeObjectURL(this.preview)
  }
}

export interface PostVideo {
  /** Rounded down. */
  seconds: number
  /** Width divided by height. */
  ratio: number
  film: PostFile
  cover: PostFile
}

/** Makes pictures ready for a post. Unreadable pictures are left out, and the user is told. */
export async function readPictures(files: Blob[]): Promise<PostFile[]> {
  const read = await Promise.all(files.map((file) => prepareFile(file, 'PIC').catch(() => null)))
  return read.flatMap((picture) => (picture ? new PostFile(picture, 'PIC') : []))
}

async function prepareVideo(file: Blob): Promise<PostVideo> {
  const { ratio, cover, ...facts } = await readVideo(file)
  const seconds = Math.floor(facts.seconds)
  if (seconds > LONGEST) {
    Toast.show('视频时长不能超过15s哦~', 'bottom')
    throw new Declined()
  }
  const film = await prepareFile(file, 'VIDEO')
  return { seconds, ratio, film: new PostFile(film, 'VIDEO'), cover: new PostFile(cover, 'PIC') }
}

/** Makes a chosen video ready. Null if it cannot be used: the user has been told why. */
export async function pickedVideo(file: Blob): Promise<PostVideo | null> {
  try {
    return await whileLoading('视频压缩中', () => prepareVideo(file))
  } catch (error) {
    if (!(error instanceof Declined)) Toast.show('无法识别该视频,请换一个')
    return null
  }
}
