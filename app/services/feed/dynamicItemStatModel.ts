import type { DynamicItemRsp } from '@contract/records/feed'
import { makeAutoObservable, observable } from 'mobx'
import { atLogout } from '@/core/account'

interface DynamicItemStatInfo {
  praiseNum: number
  commentNum: number
  isPraise: boolean
}

type Counted = Pick<DynamicItemRsp, 'id' | 'praise_num' | 'comment_num' | 'is_praise'>

const nothing: DynamicItemStatInfo = { praiseNum: 0, commentNum: 0, isPraise: false }

/** The numbers of likes and comments that every card and page of a post shows. */
class DynamicItemStatStore {
  readonly #posts = observable(new Map<number, DynamicItemStatInfo>(), { deep: false })
  /** By post: when this device last changed the numbers. */
  readonly #changedAt = new Map<number, number>()

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get(id: number): DynamicItemStatInfo {
    return this.#posts.get(id) ?? nothing
  }

  /** Stores the numbers from a reply, except for posts whose numbers have changed here since the request. */
  parseInfo(posts: Counted[], askedAt = Date.now()): void {
    const fresh = posts.filter(({ id }) => (this.#changedAt.get(id) ?? 0) < askedAt)
    this.#posts.merge(
      fresh.map(({ id, praise_num, comment_num, is_praise }) => [
        id,
        { praiseNum: praise_num ?? 0, commentNum: comment_num ?? 0, isPraise: is_praise === 1 },
      ]),
    )
  }

  /** Adds a comment to the number, or takes one away (-1). */
  changeComment(id: number, by: 1 | -1 = 1): void {
    this.#change(id, ({ commentNum }) => ({ commentNum: Math.max(0, commentNum + by) }))
  }

  /** Sets whether the user likes the post, and changes the number of likes accordingly. */
  changePraise(id: number, isPraise: boolean): void {
    this.#change(id, (held) => {
      if (held.isPraise === isPraise) return {}
      return { isPraise, praiseNum: Math.max(0, held.praiseNum + (isPraise ? 1 : -1)) }
    })
  }

  clear(): void {
    this.#posts.clear()
    this.#changedAt.clear()
  }

  #change(id: number, change: (held: DynamicItemStatInfo) => Partial<DynamicItemStatInfo>): void {
    const held = this.#posts.get(id)
    if (!held) return
    this.#posts.set(id, { ...held, ...change(held) })
    this.#changedAt.set(id, Date.now())
  }
}

export const DynamicItemStatModel = new DynamicItemStatStore()

atLogout(DynamicItemStatModel.clear)
