import { MediaCategory } from '@contract/codes'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { pickFiles } from '@/platform/filePicker'
import { readVideo, type VideoFacts } from '@/platform/videos'
import { upload } from '../media/upload'
import { OwnUpload } from '../mine/ownUpload'
import { Net } from '../net'
import { AuthenticationData, nowReviewing } from './authenticationData'

const LONGEST = 15

interface PickedVideo extends VideoFacts {
  file: File
  /** An address at which this window can show the cover. */
  preview: string
}

/** A video of the user, from its choice until the server has it. It is kept when the page closes. */
export class OwnVideo {
  /** Whether the user is replacing the video that the server has. */
  isRenewing = false
  picked: PickedVideo | null = null
  /** The upload of `picked`; null until `submit`. */
  upload: OwnUpload | null = null

  constructor(
    readonly key: 'cover_video' | 'home_video',
    private readonly category: MediaCategory,
  ) {
    makeAutoObservable<this, 'category'>(
      this,
      { key: false, category: false, picked: observableRef, upload: observableRef },
      { autoBind: true },
    )
    atLogout(() => {
      this.drop()
      this.isRenewing = false
    })
  }

  async pick(): Promise<void> {
    const { session } = Global
    const [file] = await pickFiles('video', 1)
    if (!file) return
    const facts = await whileLoading('正在读取视频...', () => readVideo(file)).catch(() => null)
    if (session !== Global.session) return
    if (!facts) return Toast.show('无法识别该视频,请换一个', 'bottom')
    if (Math.floor(facts.seconds) > LONGEST) return Toast.show('视频时长不能超过15s哦~', 'bottom')
    this.drop()
    this.picked = { ...facts, file, preview: URL.createObjectURL(facts.cover) }
  }

  /** Uploads the chosen video. After a failure, the next try repeats only the steps that have not worked. */
  async submit(): Promise<void> {
    const { picked } = this
    if (!picked) return Toast.show('请选择视频文件~', 'bottom')
    const sent = (this.upload ??= this.#start(picked))
    if (!(await sent.run()) || this.upload !== sent) return
    this.drop()
    this.isRenewing = false
  }

  /** Discards the chosen video and its upload. */
  drop(): void {
    this.upload?.drop()
    if (this.picked) URL.revokeObjectURL(this.picked.preview)
    this.upload = this.picked = null
  }

  #start({ file, cover, ratio }: PickedVideo): OwnUpload {
    const { key, category } = this
    let cover_link = ''
    return new OwnUpload(file, 0, {
      kind: 'VIDEO',
      scene: 'USER_VIDEO',
      async add(link) {
        cover_link ||= await upload(cover, 'PIC', 'USER_VIDEO')
        await Net.addUserVideo({ link, category, cover_link, size: ratio.toFixed(2) })
        nowReviewing(key, { resource: link, cover_resource: cover_link, size: ratio })
        Toast.show('上传成功')
      },
      has: async (link) => (await AuthenticationData.ask())[key].resource === link,
    })
  }
}

/** The user's video for the wall of videos. */
export const coverVideo = new OwnVideo('cover_video', MediaCategory.COVER_VIDEO)
/** The video for the user's own page. */
export const homeVideo = new OwnVideo('home_video', MediaCategory.HOME_VIDEO)
