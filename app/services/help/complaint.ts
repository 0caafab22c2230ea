import { int, record, str } from '@contract/codec'
import { MOST_REPORT_PICTURES } from '@contract/limits'
import type { ReportReq } from '@contract/records/common'
import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { atLogout } from '@/core/account'
import type { COSSaveScene } from '@/core/enums'
import { KeptRecords } from '@/core/keptRecords'
import { StaleReply } from '@/core/net/failures'
import type { ReportParams } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { whileLoading } from '@/navigation/whileLoading'
import { upload } from '../media/upload'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'

const tell = (text: string) => Toast.show(text, 'bottom')

interface PickedPicture {
  file: Blob
  /** An address at which this window can show the picture. */
  preview: string
}

interface Ways {
  scene: COSSaveScene
  send: (request: ReportReq) => Promise<unknown>
  thanks: string
}

const reporting: Ways = {
  scene: 'REPORT',
  send: (request) => Net.report(request),
  thanks: '感谢您的举报,我们会尽快处理',
}
const feedback: Ways = {
  scene: 'FEEDBACK',
  send: (request) => Net.feedback(request),
  thanks: '感谢您的反馈,我们会尽快处理',
}

const Written = record({ reason: int, contactType: int, detail: str, contact: str })
/** What the user has written, kept on the device, since a call or a reload may close the page. */
const kept = new KeptRecords('complaint', Written)

/** The complaints that have pictures, by their keys. They outlive their page, which a call may close. */
const begun = new Map<string, Complaint>()
atLogout(() => begun.forEach(({ pictures, remove }) => pictures.forEach(remove)))

const keyOf = (target: ReportParams | null) => (target ? `${target.targetKind}_${target.targetId}` : 'app')

/** A report about a person or a post or, without a target, feedback about the app. */
export class Complaint {
  /** `reason` and `contactType` are positions in the lists of choices, from 1; 0 if nothing is chosen. */
  reason = 0
  contactType = 0
  detail = ''
  contact = ''
  pictures: PickedPicture[] = []
  /** The picture that could not be uploaded. */
  failed: PickedPicture | null = null
  /** The addresses of the pictures that are uploaded already: another attempt to send the complaint uses them again. */
  #stored = new WeakMap<PickedPicture, string>()
  #sending: Promise<void> | null = null

  constructor(private readonly target: ReportParams | null) {
    const key = keyOf(target)
    Object.assign(this, kept.get(key))
    makeAutoObservable<this, 'target'>(
      this,
      { target: false, pictures: observableRef, failed: observableRef },
      { autoBind: true },
    )
    reaction(
      () => Written.read(this),
      (written) => (written.detail || written.contact ? kept.set(key, written) : kept.delete(key)),
    )
    reaction(
      () => this.pictures.length > 0,
      (hasPictures) => (hasPictures ? begun.set(key, this) : begun.delete(key)),
    )
  }

  /** The complaint about this target, as the user has left it. */
  static about(target: ReportParams | null): Complaint {
    return begun.get(keyOf(target)) ?? new Complaint(target)
  }

  add(picked: Blob[]): void {
    const room = MOST_REPORT_PICTURES - this.pictures.length
    if (picked.length > room) tell(`只能上传${MOST_REPORT_PICTURES}张图片哦~`)
    const added = picked.slice(0, room).map((file) => ({ file, preview: URL.createObjectURL(file) }))
    this.pictures = [...this.pictures, ...added]
  }

  remove(picture: PickedPicture): void {
    URL.revokeObjectURL(picture.preview)
    this.pictures = this.pictures.filter((other) => other !== picture)
  }

  /** Sends the complaint. If it is already being sent, perhaps from a page that a call has closed, waits for that. */
  submit(): Promise<void> {
    return (this.#sending ??= this.#submit().finally(() => (this.#sending = null)))
  }

  async #submit(): Promise<void> {
    const missing = this.#missing
    if (missing) return tell(missing)
    const { scene, send, thanks } = this.target ? reporting : feedback
    await whileLoading('上传中...', async () => {
      const pic = await this.#store(scene)
      if (!pic) return
      await send(this.#request(pic))
      this.#clear()
      tell(thanks)
    }).catch(tellFailure)
  }

  get #missing(): string | null {
    if (this.target && !this.reason) return '要选择举报理由哦~'
    if (!this.detail) return '要填写举报原因哦~'
    return this.pictures.length === 0 ? '麻烦上传相关图片,方便我们识别哦~' : null
  }

  #request(pic: string[]): ReportReq {
    const { target, detail: content, contact, contactType: contact_type } = this
    return {
      content,
      to_user_id: target?.targetId ?? null,
      pic,
      contact,
      contact_type,
      type: target && this.reason,
      scene: target?.targetKind ?? null,
    }
  }

  /** Uploads the pictures and returns their addresses. Null if one fails: the user has been told. */
  async #store(scene: COSSaveScene): Promise<string[] | null> {
    this.failed = null
    const addresses: string[] = []
    for (const picture of this.pictures) {
      try {
        const address = this.#stored.get(picture) ?? (await upload(picture.file, 'PIC', scene))
        this.#stored.set(picture, address)
        addresses.push(address)
      } catch (error) {
        if (error instanceof StaleReply) throw error
        this.failed = picture
        tell('图片上传失败~')
        return null
      }
    }
    return addresses
  }

  #clear(): void {
    this.reason = this.contactType = 0
    this.detail = this.contact = ''
    this.pictures.forEach(this.remove)
  }
}
