import { PostKind } from '@contract/codes'
import { str } from '@contract/codec'
import { MOST_POST_PICTURES } from '@contract/limits'
import type { SubjectItemRsp } from '@contract/records/feed'
import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { atLogout } from '@/core/account'
import { KeptRecords } from '@/core/keptRecords'
import { Declined, isTold, ServerRefusal } from '@/core/net/failures'
import { afterOtherWindow } from '@/core/otherWindow'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { pickFiles } from '@/platform/filePicker'
import { LocationManager } from '../locationManager'
import { UserStatusManager } from '../mine/userStatusManager'
import { Net } from '../net'
import { repeatIfLost } from '../surely'
import { tellFailure } from '../tellFailure'
import { KeptPost, type PostPlace } from './keptPost'
import { LONGEST, type PostFile, type PostVideo, readPictures, pickedVideo, SHORTEST } from './postMedia'

const NO_MEDIA = '上传有趣的图片、视频更能获得关注哦~'

/** Saved with each letter; what else belongs to the post is a `KeptPost`. */
const texts = new KeptRecords('post', str)
const TEXT = 'text'

const lacksDuration = ({ seconds }: PostVideo) => seconds < SHORTEST || seconds > LONGEST

/** The post that the user is writing. It waits for him until he sends it or gives it up, also after a reload. */
class PostDraftStore {
  text = ''
  pictures: PostFile[] = []
  video: PostVideo | null = null
  topic: SubjectItemRsp | null = null
  /** Null when he names none. */
  place: PostPlace | null = null
  isLocating = false
  /** It is on its way: nothing of it can be given up any more. */
  isReleasing = false
  /** Grows with each post: what was picked for the last one is not for this. */
  #round = 0

  constructor() {
    makeAutoObservable(
      this,
      { pictures: observableRef, video: observableRef, topic: observableRef, place: observableRef },
      { autoBind: true },
    )
    reaction(() => KeptPost.written(this), KeptPost.set)
  }

  /** The editor opens, maybe for a topic. What an earlier window has left comes back. */
  async open(topic: SubjectItemRsp | null): Promise<void> {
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

  /** Another window may have written on, or sent it. */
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
    const round = this.#round
    const files = await pickFiles('image', Infinity)
    const room = MOST_POST_PICTURES - this.pictures.length
    if (files.length > room) Toast.show(`一次只能发${MOST_POST_PICTURES}张图片哦~`, 'bottom')
    const added = await readPictures(files.slice(0, room))
    if (round !== this.#round || added.length === 0) return
    this.dropVideo()
    this.pictures = [...this.pictures, ...added].slice(0, MOST_POST_PICTURES)
  }

  async loadVideo(): Promise<void> {
    const round = this.#round
    const [file] = await pickFiles('video', 1)
    const video = file ? await pickedVideo(file) : null
    if (!video || round !== this.#round) return
    this.#dropMedia()
    this.video = video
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
      this.isLocating = false
    }
  }

  clearPlace(): void {
    this.place = null
  }

  /** What he has written is given up, or sent. */
  clear(): void {
    this.#round++
    this.#dropMedia()
    this.text = ''
    this.topic = this.place = null
    texts.delete(TEXT)
  }

  /** Publishes it. False when it cannot go out yet: the user has been told why, and keeps everything. */
  async release(): Promise<boolean> {
    const { text, pictures, video } = this
    if (this.isReleasing) return false
    if (text === '') return refuse('加点文字让对方了解你吧~')
    if (pictures.length === 0 && !video) return refuse(NO_MEDIA)
    if (video && lacksDuration(video)) return refuse('视频时长需要在5~15秒之间哦~')
    this.isReleasing = true
    try {
      await whileLoading('上传中...', () => this.#send())
      return true
    } catch (error) {
      // It may be the files that it does not take: next time they are stored anew.
      if (error instanceof ServerRefusal) for (const file of this.#files) file.address = null
      tellFailure(error)
      return false
    } finally {
      this.isReleasing = false
    }
  }

  async #send(): Promise<void> {
    const { text, video, place } = this
    const resource = await this.#store()
    const post = {
      type: video ? PostKind.VIDEO : PostKind.PICTURES,
      topic_id: this.topic?.id ?? 0,
      content: text,
      resource,
      location: place?.city ?? '',
      longitude: place?.longitude ?? '',
      latitude: place?.latitude ?? '',
    }
    await UserStatusManager.statisticInfoReset(() => repeatIfLost(() => Net.dynamicRelease(post)))
    this.clear()
    Toast.show('发布成功', 'center')
  }

  get #files(): PostFile[] {
    return this.video ? [this.video.film, this.video.cover] : this.pictures
  }

  #dropMedia(): void {
    for (const { id } of this.pictures) this.removeImage(id)
    this.dropVideo()
  }

  /** The addresses of the files, as the server wants them. */
  async #store(): Promise<string[]> {
    const { video } = this
    try {
      await Promise.all(this.#files.map((file) => file.store()))
    } catch (error) {
      if (isTold(error)) throw error
      const text = video ? '视频上传失败~' : '图片上传失败~'
      Toast.show(text, 'bottom')
      throw new Declined(text)
    }
    const addresses = this.#files.map(({ address }) => address!)
    return video ? [...addresses, video.ratio.toFixed(2)] : addresses
  }
}

function refuse(text: string): false {
  Toast.show(text, 'bottom')
  return false
}

export const PostDraft = new PostDraftStore()

atLogout(PostDraft.clear)
afterOtherWindow(() => void PostDraft.readAnew())
