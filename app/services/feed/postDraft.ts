import { PostKind } from '@contract/codes'
import { str } from '@contract/codec'
import { MOST_POST_PICTURES } from '@contract/limits'
import type { SubjectItemRsp } from '@contract/records/feed'
import { makeAutoObservable, observableRef, reaction, runInAction, when } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { KeptRecords } from '@/core/keptRecords'
import { Declined, isTold, ServerRefusal, StaleReply } from '@/core/net/failures'
import { afterOtherWindow } from '@/core/otherWindow'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { pickFiles } from '@/platform/filePicker'
import { LocationManager } from '../locationManager'
import { UserStatusManager } from '../mine/userStatusManager'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'
import { KeptPost, type PostPlace } from './keptPost'
import { LONGEST, type PostFile, type PostVideo, readPictures, pickedVideo, SHORTEST } from './postMedia'
import { Posts, postsOf } from './posts'

/** Milliseconds that publishing waits for the user's place to be found. */
const LONGEST_LOOK = 10_000

const NO_MEDIA = '上传有趣的图片、视频更能获得关注哦~'

/** The text of the post, saved on the device with each letter. `KeptPost` saves the other parts. */
const texts = new KeptRecords('post', str)
const TEXT = 'text'

const lacksDuration = ({ seconds }: PostVideo) => seconds < SHORTEST || seconds > LONGEST

/** The post that the user is writing. It survives a reload, but not a logout. */
class PostDraftStore {
  text = ''
  pictures: PostFile[] = []
  video: PostVideo | null = null
  topic: SubjectItemRsp | null = null
  /** Null if the post names no place. */
  place: PostPlace | null = null
  isLocating = false
  /** The post is being published: until that has ended, it cannot be changed or discarded. */
  isReleasing = false
  /** Grows with each post, so that a file or place that was requested for an earlier post is not added to this one. */
  #round = 0
  /** Resolves when all chosen files have been read. */
  #adding: Promise<unknown> = Promise.resolve()

  constructor() {
    makeAutoObservable(
      this,
      { pictures: observableRef, video: observableRef, topic: observableRef, place: observableRef },
      { autoBind: true },
    )
    reaction(() => KeptPost.written(this), KeptPost.set)
  }

  /** Prepares the draft for the editor: loads what an earlier window has saved, and sets `topic`, if there is one. */
  async open(topic: SubjectItemRsp | null): Promise<void> {
    await when(() => !this.isReleasing) // a post is being published: `topic` is for the next one
    this.text ||= texts.get(TEXT) ?? ''
    const round = this.#round
    const kept = this.#files.length === 0 ? await KeptPost.get() : null
    if (round !== this.#round) return
    runInAction(() => {
      if (kept) {
        this.pictures = kept.pictures
        this.video = kept.video
        this.place ??= kept.place
      }
      this.topic = topic ?? this.topic ?? kept?.topic ?? null
    })
  }

  /** Reads the post again, since it may have been changed or published in another window. */
  async readAnew(): Promise<void> {
    const round = this.#round
    const kept = await KeptPost.get()
    if (round !== this.#round || this.isReleasing) return
    runInAction(() => {
      this.text = texts.get(TEXT) ?? ''
      if (kept) this.#dropMedia()
      Object.assign(this, kept)
    })
  }

  write(text: string): void {
    this.text = text
    texts.set(TEXT, text)
  }

  setTopic(topic: SubjectItemRsp | null): void {
    this.topic = topic
  }

  async loadPic(): Promise<void> {
    await this.#add(this.#addPictures(await this.#pick('image', Infinity)))
  }

  async loadVideo(): Promise<void> {
    await this.#add(this.#addVideo(await this.#pick('video', 1)))
  }

  removeImage(id: number): void {
    this.pictures.find((picture) => picture.id === id)?.drop()
    this.pictures = this.pictures.filter((picture) => picture.id !== id)
  }

  dropVideo(): void {
    this.video?.film.drop()
    this.video?.cover.drop()
    this.video = null
  }

  async locate(): Promise<void> {
    if (this.place !== null || this.isLocating) return
    const round = this.#round
    this.isLocating = true
    try {
      if (!(await LocationManager.startLocation()) || round !== this.#round) return
      const { city, getCurLongitude: longitude, getCurLatitude: latitude } = LocationManager
      this.place = { city: city ?? '', longitude, latitude }
    } catch (error) {
      tellFailure(error)
    } finally {
      if (round === this.#round) this.isLocating = false
    }
  }

  clearPlace(): void {
    this.place = null
  }

  /** Empties the draft: the post was published or discarded, or the user has signed out. */
  clear(): void {
    this.#round++
    this.#adding = Promise.resolve()
    this.#dropMedia()
    this.text = ''
    this.topic = this.place = null
    this.isLocating = false // an unanswered permission request belongs to the old post
    texts.delete(TEXT)
  }

  /** Publishes the post. If that fails, the user is told why, the draft is kept, and the result is false. */
  async release(): Promise<boolean> {
    if (this.isReleasing) return false
    this.isReleasing = true
    try {
      if (this.text === '') refuse('加点文字让对方了解你吧~')
      await whileLoading('上传中...', () => this.#send())
      return true
    } catch (error) {
      // The server may have refused the files, so the next attempt uploads them again.
      if (error instanceof ServerRefusal) for (const file of this.#files) file.address = null
      tellFailure(error)
      return false
    } finally {
      this.isReleasing = false
    }
  }

  async #send(): Promise<void> {
    const round = this.#round
    await this.#adding
    const { text, pictures, video } = this
    if (pictures.length === 0 && !video) refuse(NO_MEDIA)
    if (video && lacksDuration(video)) refuse('视频时长需要在5~15秒之间哦~')
    const [resource] = await Promise.all([this.#store(), this.#located()])
    const { topic, place } = this
    const post = {
      type: video ? PostKind.VIDEO : PostKind.PICTURES,
      topic_id: topic?.id ?? 0,
      content: text,
      resource,
      location: place?.city ?? '',
      longitude: place?.longitude ?? '',
      latitude: place?.latitude ?? '',
    }
    if (round !== this.#round) throw new StaleReply() // the user has signed out meanwhile
    await surely(
      () => UserStatusManager.statisticInfoReset(() => Net.dynamicRelease(post)),
      () => isPublished(resource[0]!),
    )
    this.clear()
    Posts.published()
    Toast.show('发布成功', 'center')
  }

  /** Lets the user choose files for this post. Empty if the post was published or discarded meanwhile. */
  async #pick(kind: 'image' | 'video', most: number): Promise<File[]> {
    const round = this.#round
    const files = await pickFiles(kind, most)
    await when(() => !this.isReleasing)
    return round === this.#round ? files : []
  }

  /** Waits until `media` has been added. Publishing waits for that, too. */
  async #add(media: Promise<void>): Promise<void> {
    this.#adding = Promise.all([this.#adding, media])
    await media
  }

  async #addPictures(files: File[]): Promise<void> {
    const round = this.#round
    const room = MOST_POST_PICTURES - this.pictures.length
    if (files.length > room) Toast.show(`一次只能发${MOST_POST_PICTURES}张图片哦~`, 'bottom')
    const added = await readPictures(files.slice(0, room))
    if (round !== this.#round || added.length === 0) return
    this.dropVideo()
    this.pictures = [...this.pictures, ...added].slice(0, MOST_POST_PICTURES)
  }

  async #addVideo([file]: File[]): Promise<void> {
    const round = this.#round
    const video = file ? await pickedVideo(file) : null
    if (!video || round !== this.#round) return
    this.#dropMedia()
    this.video = video
  }

  /** Waits for the place, but not long: the user may ignore the permission request. The post then names no place. */
  async #located(): Promise<void> {
    await when(() => !this.isLocating, { timeout: LONGEST_LOOK }).catch(() => {})
  }

  get #files(): PostFile[] {
    return this.video ? [this.video.film, this.video.cover] : this.pictures
  }

  #dropMedia(): void {
    for (const { id } of this.pictures) this.removeImage(id)
    this.dropVideo()
  }

  /** Uploads the files. Returns their addresses, and for a video also its ratio, as the server expects them. */
  async #store(): Promise<string[]> {
    const { video } = this
    try {
      await Promise.all(this.#files.map((file) => file.store()))
    } catch (error) {
      if (isTold(error)) throw error
      refuse(video ? '视频上传失败~' : '图片上传失败~')
    }
    const addresses = this.#files.map(({ address }) => address!)
    return video ? [...addresses, video.ratio.toFixed(2)] : addresses
  }
}

/** Whether the user has a post with this file. */
async function isPublished(address: string): Promise<boolean> {
  UserStatusManager.refreshStatisticInfo()
  const { list } = await postsOf(Global.profile.id!)
  return list.some(({ resource }) => resource.some((file) => Object.values(file).includes(address)))
}

function refuse(text: string): never {
  Toast.show(text, 'bottom')
  throw new Declined(text)
}

export const PostDraft = new PostDraftStore()

atLogout(PostDraft.clear)
afterOtherWindow(() => void PostDraft.readAnew())
