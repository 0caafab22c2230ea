import { FEMALE } from '@contract/codes'
import type { TaskItem } from '@contract/records/tasks'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { ServerRefusal, StaleReply } from '@/core/net/failures'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { System } from '@/core/tables'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { type Award, applyAward, readBalances } from '../wallet/awards'

/** `status` of a task. */
export const OPEN = 1
export const DONE = 2
export const CLAIMED = 3

const DAILY = 1
const KEPT = 29_999
const SHOWN_IN_POPUP = 5

/** Tasks that only women are asked for. */
const manNoshowTaskEventCodeList = [
  'real_certification',
  'real_name',
  'upload_appo_video',
  'upload_home_video',
]

const weights: Record<number, number> = { [DONE]: 3000, [OPEN]: 2000 }
const weightOf = ({ sort, status }: TaskItem) => sort + (weights[status] ?? 1000)

/** What can be claimed comes first, then what is to do, then what is done. */
export const sortTask = (tasks: TaskItem[]) => tasks.toSorted((one, other) => weightOf(other) - weightOf(one))

/** The tasks of the signed-in user: one copy for every page and popup that shows or claims them. */
class PersonalTaskDataStore {
  /** Null until they were fetched. */
  daily: TaskItem[] | null = null
  once: TaskItem[] | null = null
  /** A word of the server on the welfare page. */
  tips = ''
  #time = 0
  /** An earlier answer that comes late would undo what has happened since. */
  #latest = 0
  readonly #claims = new Map<string, Promise<Award | null>>()
  /** Claims that may have counted. */
  readonly #unanswered = new Set<string>()

  constructor() {
    makeAutoObservable(this, { daily: observableRef, once: observableRef }, { autoBind: true })
  }

  /** Fetches the tasks, at most every 30 s. */
  async get(): Promise<void> {
    if (Date.now() - this.#time > KEPT) await this.forceGet()
  }

  async forceGet(): Promise<void> {
    const request = ++this.#latest
    const time = Date.now()
    const { daily, once, task_tips } = await Net.taskList()
    if (request !== this.#latest) return
    this.daily = sortTask(daily)
    this.once = sortTask(once)
    this.tips = task_tips
    this.#time = time
  }

  /** The next look at the tasks asks the server. */
  reset(): void {
    this.#time = 0
  }

  find(id: number, type: number | null): TaskItem | undefined {
    return (type === DAILY ? this.daily : this.once)?.find((task) => task.id === id)
  }

  /**
   * Claims the award of a finished task, once at a time wherever it was tapped. Null when there is none: the user has
   * been told why.
   */
  claim(id: number, type: number | null): Promise<Award | null> {
    const key = `${type}_${id}`
    const running = this.#claims.get(key) ?? this.#claim(id, type).finally(() => this.#claims.delete(key))
    this.#claims.set(key, running)
    return running
  }

  /** An open post task: the square reminds of it. */
  getTaskStatus(): boolean {
    return this.#open('release_news_dynamic') !== undefined
  }

  /** What the open task of this kind brings: "金豆*20"; empty when there is none. */
  getTaskStatusAndAward(eventCode: string): string {
    const award = this.#open(eventCode)?.award
    return award ? `${System.AWARD_TYPE_TO_TEXT[award.type] ?? ''}*${award.num}` : ''
  }

  /** The names of what is to do, or a general word when there is nothing. */
  getNotFinishTask(): string[] {
    const open = [...(this.once ?? []), ...(this.daily ?? [])].filter(({ status }) => status === OPEN)
    return open.length > 0 ? open.map(({ name }) => name) : [SystemConfig.getModuleFuli]
  }

  /** The first tasks that are not claimed yet. */
  async getPopupTaskList(): Promise<TaskItem[]> {
    await this.get()
    const tasks = [...(this.once ?? []), ...(this.daily ?? [])].filter(
      ({ status, event_code }) => status !== CLAIMED && this.checkCanSimpleTaskShow(event_code),
    )
    return sortTask(tasks).slice(0, SHOWN_IN_POPUP)
  }

  checkCanSimpleTaskShow(eventCode: string): boolean {
    return Global.sex === FEMALE || !manNoshowTaskEventCodeList.includes(eventCode)
  }

  clear(): void {
    this.#latest++
    this.#unanswered.clear()
    this.#time = 0
    this.daily = this.once = null
    this.tips = ''
  }

  #open(eventCode: string): TaskItem | undefined {
    return [...(this.daily ?? []), ...(this.once ?? [])].find(
      ({ event_code, status }) => event_code === eventCode && status === OPEN,
    )
  }

  async #claim(id: number, type: number | null): Promise<Award | null> {
    const key = `${type}_${id}`
    try {
      const paid = this.#unanswered.has(key) && (await this.#paid(id, type))
      if (paid) return paid
      const award = await Net.taskGet({ id, type })
      applyAward(award)
      this.#finish(id, type)
      this.forceGet().catch(this.reset)
      return award
    } catch (error) {
      if (error instanceof StaleReply) return null
      this.#unanswered.add(key)
      this.reset()
      const paid = await this.#paid(id, type).catch(() => null)
      if (!(error instanceof ServerRefusal) && paid) return paid
      tellFailure(error)
      return null
    }
  }

  /** What the server has paid, although its reply was lost. */
  async #paid(id: number, type: number | null): Promise<Award | null> {
    await this.forceGet()
    this.#unanswered.delete(`${type}_${id}`)
    const { status, award } = this.find(id, type) ?? {}
    if (status !== CLAIMED || !award) return null
    readBalances()
    return { type: award.type, num: award.num }
  }

  #finish(id: number, type: number | null): void {
    const finished = (tasks: TaskItem[] | null) =>
      tasks && sortTask(tasks.map((task) => (task.id === id ? { ...task, status: CLAIMED } : task)))
    if (type === DAILY) this.daily = finished(this.daily)
    else this.once = finished(this.once)
  }
}

export const PersonalTaskData = new PersonalTaskDataStore()

atLogout(PersonalTaskData.clear)
