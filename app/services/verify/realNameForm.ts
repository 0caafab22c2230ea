import { REFUSED } from '@contract/codes'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { Global } from '@/core/global'
import { Declined, isTold, ServerRefusal, StaleReply } from '@/core/net/failures'
import { IdCardCheck } from '@/core/text'
import { untilLoaded } from '@/core/untilLoaded'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { unlessCancelled } from '@/navigation/whileLoading'
import { pickFiles } from '@/platform/filePicker'
import { toJpeg } from '@/platform/pictures'
import { upload } from '../media/upload'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'
import { AuthenticationData, nowReviewing } from './authenticationData'
import { startFaceVerify } from './liveCheck'

interface CardPicture {
  file: Blob
  /** An address at which this window can show the picture. */
  preview: string
}

export type CardSide = 'front' | 'back'

const isHere = () => Navigator.topName === 'REAL_NAME_AUTHENTICATION'

const isHandedIn = async () => {
  const { status } = (await AuthenticationData.ask()).real_name
  return status !== 0 && status !== REFUSED
}

/** Handles a failed request: shows `text`, unless the user has been told already. Always throws. */
const inWords =
  (text: string) =>
  (error: unknown): never => {
    if (isTold(error)) throw error
    Toast.show(text, 'center')
    throw new Declined(text)
  }

/** The form for the name check. It is kept when the page closes, so that the user need not fill it in again. */
class RealNameFormStore {
  /** Whether the page shows the form, instead of the state of the check. */
  isOpen = false
  realName = ''
  number = ''
  isAgree = false
  /** Whether the user hands in photos of the identity card, which people review, instead of a live check. */
  isArtificial = false
  front: CardPicture | null = null
  back: CardPicture | null = null
  /** The portrait of a confirmed live check, until the server has accepted or refused it. */
  #portrait: Blob | null = null
  /** The addresses of pictures that have been uploaded, so that the next try does not upload them again. */
  readonly #addresses = new WeakMap<Blob, string>()
  /** Identifies the running attempt to hand in the form. Null if there is none, or if the user has cancelled it. */
  #attempt: symbol | null = null

  constructor() {
    makeAutoObservable(this, { front: observableRef, back: observableRef }, { autoBind: true })
    atLogout(this.clear)
  }

  clear(): void {
    for (const card of [this.front, this.back]) if (card) URL.revokeObjectURL(card.preview)
    this.front = this.back = this.#portrait = this.#attempt = null
    this.realName = this.number = ''
    this.isOpen = this.isAgree = this.isArtificial = false
  }

  switchVerifyType(): void {
    this.isArtificial = !this.isArtificial
  }

  async pickCard(side: CardSide): Promise<void> {
    const { session } = Global
    const [picture] = await pickFiles('image', 1)
    if (!picture) return
    const file = await toJpeg(picture).catch(() => null)
    if (session !== Global.session) return
    if (!file) return Toast.show('无法识别该图片,请换一张', 'center')
    if (this[side]) URL.revokeObjectURL(this[side].preview)
    this[side] = { file, preview: URL.createObjectURL(file) }
  }

  /** The message about what is still missing; null if the form is complete. */
  get missing(): string | null {
    if (this.realName === '') return '请填写您的真实姓名~'
    if (this.number === '') return '请填写您的身份证号~'
    if (!IdCardCheck(this.number)) return '请输入正确的身份证号~'
    if (this.isArtificial && !this.front) return '还没有上传身份证正面哦~'
    if (this.isArtificial && !this.back) return '还没有上传身份证背面哦~'
    return this.isAgree ? null : '请先阅读并同意实名认证协议哦~'
  }

  /** Hands in the form. True if that has worked; if not, the user has been told why. */
  async submit(): Promise<boolean> {
    if (this.missing) {
      Toast.show(this.missing, 'center')
      return false
    }
    try {
      return await (this.isArtificial ? this.#submitCard() : this.#submitFace())
    } catch (error) {
      tellFailure(error)
      return false
    }
  }

  async #submitCard(): Promise<boolean> {
    const { front, back } = this
    const files = [
      { file: front!.file, lost: '身份证正面上传失败,请稍后再试。' },
      { file: back!.file, lost: '身份证背面上传失败,请稍后再试。' },
    ]
    return this.#handIn(files, {
      send: ([front_pic, back_pic]) => Net.realNameIdentify_v({ ...this.#person, front_pic, back_pic }),
      lost: '人工实名认证提交失败,请稍后再试。',
      done: '提交成功',
    })
  }

  async #submitFace(): Promise<boolean> {
    this.#portrait ??= await this.#findFace()
    if (!this.#portrait) return false
    try {
      return await this.#handIn([{ file: this.#portrait, lost: '人脸上传失败' }], {
        send: ([hold_pic]) =>
          Net.realNameIdentify({ ...this.#person, front_pic: '', back_pic: '', hold_pic }),
        lost: '人脸服务器校验失败',
        done: '认证提交成功！',
      })
    } catch (error) {
      void this.#offerSwitch()
      throw error
    }
  }

  /** Makes a live check, if the server allows one now and the user agrees. Null without a portrait. */
  async #findFace(): Promise<Blob | null> {
    await Net.verifyTimeCheck({ type: 2 })
    if (!isHere()) return null
    const text = '即将进入人脸认证,本过程需要您本人完成,仅需1分钟!'
    if (!(await Popup.showCommonConfirmPopup('进入人脸认证', text))) return null
    const portrait = await startFaceVerify()
    if (!portrait) void this.#offerSwitch()
    return portrait
  }

  async #offerSwitch(): Promise<void> {
    if (!isHere()) return
    const text = '如果不是您主动退出认证造成的,您可以稍后再试,或者切换至人工认证,客服会第一时间帮您审核。'
    const wish = await Popup.showCommonConfirmPopup('智能认证失败', text, { confirmText: '立即切换' })
    if (wish && !this.isArtificial) this.switchVerifyType()
  }

  get #person() {
    return { real_name: this.realName, number: this.number }
  }

  /** Uploads the pictures, and then sends their addresses with `to.send`, unless the user has cancelled by then. */
  async #handIn(
    files: { file: Blob; lost: string }[],
    to: { send: (addresses: string[]) => Promise<unknown>; lost: string; done: string },
  ): Promise<boolean> {
    const attempt = (this.#attempt = Symbol('hand-in'))
    const work = async () => {
      const addresses: string[] = []
      for (const { file, lost } of files) addresses.push(await this.#store(file).catch(inWords(lost)))
      if (this.#attempt !== attempt) throw new StaleReply('not wanted any more')
      await surely(() => to.send(addresses), isHandedIn).catch(inWords(to.lost))
      // This also runs if the user has cancelled too late: the server already has the form.
      nowReviewing('real_name', this.#person)
      Toast.show(to.done, 'center')
      this.#portrait = null
      this.isOpen = false
    }
    try {
      await unlessCancelled('', work)
    } catch (error) {
      if (error instanceof ServerRefusal) this.#portrait = null
      // The server may have the form nevertheless. The page then shows that it is under review.
      if (!(error instanceof StaleReply)) void untilLoaded(AuthenticationData.ask)
      throw error
    } finally {
      if (this.#attempt === attempt) this.#attempt = null
    }
    return true
  }

  async #store(file: Blob): Promise<string> {
    const address = this.#addresses.get(file) ?? (await upload(file, 'PIC', 'USER_IDENTIFY'))
    this.#addresses.set(file, address)
    return address
  }
}

export const RealNameForm = new RealNameFormStore()
