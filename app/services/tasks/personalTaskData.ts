import { FEMALE } from '@contract/codes'
import type { TaskItem, TaskListRsp } from '@contract/records/tasks'
import { makeAutoObservable } from 'mobx'
import { atLogout } from '@/core/account'
import { ServerRefusal, StaleReply } from '@/core/net/failures'
import { Global } from '@/core/global'
import { Held } from '@/core/held'
import { SystemConfig } from '@/core/systemConfig'
import { System } from '@/core/tables'
import { Net } from '../net'
import { tellFailure } from '../tellFailure'
import { type Award, applyAward, readBalances, withAccount } from '../wallet/awards'

/** `status` of a task. */
export const OPEN = 1
export const DONE = 2
export const CLAIMED = 3

const DAILY = 1
const KEPT = 30_000
const SHOWN_IN_POPUP = 5

const listOf = (type: number | null) => (type === DAILY ? 'daily' : 'once')

/** Codes of tasks that the popup shows only to women. */
const manNoshowTaskEventCodeList = [
  'real_certification',
  'real_name',
  'upload_appo_video',
  'upload_home_video',
]

const weights: Record<number, number> = { [DONE]: 3000, [OPEN]: 2000 }
const weightOf = ({ sort, status }: TaskItem) => sort + (weights[status] ?? 1000)

/** Tasks whose award can be claimed come first, then open ones, then claimed ones. A large `sort` outweighs that. */
export const sortTask = (tasks: TaskItem[]) => tasks.toSorted((one, other) => weightOf(other) - weightOf(one))

const nothing: TaskListRsp = { daily: [], once: [], task_tips: '' }

const inOrder = ({ daily, once, task_tips }: TaskListRsp): TaskListRsp => ({
  daily: sortTask(daily),
  once: sortTask(once),
  task_tips,
})

/** The tasks of the signed-in user: one copy for every page and popup that shows or claims them. */
class PersonalTaskDataStore {
  readonly lists = new Held(async () => inOrder(await Net.taskList()), KEPT)
  readonly #claims = new Map<string, Promise<Award | null>>()
  /** Failed claims for which it is not known yet whether the server has paid the award. */
  readonly #unanswered = new Set<string>()

  constructor() {
    makeAutoObservable(this, { lists: false }, { autoBind: true })
  }

  /** Fetches the tasks, at most every 30 s. */
  async get(): Promise<void> {
    await this.lists.get()
  }

  /** Fetches the tasks in any case. */
  async forceGet(): Promise<void> {
    this.lists.outdate()
    await this.lists.ask()
  }

  find(id: number, type: number | null): TaskItem | undefined {
    return this.lists.value?.[listOf(type)].find((task) => task.id === id)
  }

  /**
   * Claims the award of a finished task. A second tap meanwhile, also on another page, shares the claim. Null if there
   * is no award; the user has then been told why.
   */
  claim(id: number, type: number | null): Promise<Award | null> {
    const key = `${type}_${id}`
    const running = this.#claims.get(key) ?? this.#claim(id, type).finally(() => this.#claims.delete(key))
    this.#claims.set(key, running)
    return running
  }

  /** Whether the task to publish a post is open. The square then reminds of it. */
  getTaskStatus(): boolean {
    return this.#open('release_news_dynamic') !== undefined
  }

  /** The award of the open task of this kind, as "金豆*20"; empty if there is none. */
  getTaskStatusAndAward(eventCode: string): string {
    const award = this.#open(eventCode)?.award
    return award ? `${System.AWARD_TYPE_TO_TEXT[award.type] ?? ''}*${award.num}` : ''
  }

  /** The names of the open tasks, or the name of the welfare page if there are none. */
  getNotFinishTask(): string[] {
    const open = this.#all.filter(({ status }) => status === OPEN)
    return open.length > 0 ? open.map(({ name }) => name) : [SystemConfig.getModuleFuli]
  }

  /** The tasks for the popup of the home tab: the first few whose award is not claimed yet. */
  async getPopupTaskList(): Promise<TaskItem[]> {
    await this.get()
    const tasks = this.#all.filter(
      ({ status, event_code }) => status !== CLAIMED && this.checkCanSimpleTaskShow(event_code),
    )
    return sortTask(tasks).slice(0, SHOWN_IN_POPUP)
  }

  checkCanSimpleTaskShow(eventCode: string): boolean {
    return Global.sex === FEMALE || !manNoshowTaskEventCodeList.includes(eventCode)
  }

  clear(): void {
    this.#unanswered.clear()
  }

  get #all(): TaskItem[] {
    const { daily, once } = this.lists.value ?? nothing
    return [...once, ...daily]
  }

  #open(eventCode: string): TaskItem | undefined {
    const { daily, once } = this.lists.value ?? nothing
    return [...daily, ...once].find(({ event_code, status }) => event_code === eventCode && status === OPEN)
  }

  async #claim(id: number, type: number | null): Promise<Award | null> {
    const key = `${type}_${id}`
    try {
      const paid = this.#unanswered.has(key) && (await this.#paid(id, type))
      if (paid) return paid
      const award = await withAccount(() => Net.taskGet({ id, type }))
      applyAward(award)
      this.#finish(id, type)
      this.lists.renew()
      return award
    } catch (error) {
      if (error instanceof StaleReply) return null
      this.#unanswered.add(key)
      const paid = await this.#paid(id, type).catch(() => null)
      if (!(error instanceof ServerRefusal) && paid) return paid
      tellFailure(error)
      return null
    }
  }

  /** Asks the server whether the award was paid, although no reply said so. Null if it was not. */
  async #paid(id: number, type: number | null): Promise<Award | null> {
    await this.forceGet()
    this.#unanswered.delete(`${type}_${id}`)
    const { status, award } = this.find(id, type) ?? {}
    if (status !== CLAIMED || !award) return null
    readBalances()
    return { type: award.type, num: award.num }
  }

  #finish(id: number, type: number | null): void {
    const claimed = (task: TaskItem) => (task.id === id ? { ...task, status: CLAIMED } : task)
    const list = listOf(type)
    this.lists.change((lists) => inOrder({ ...lists, [list]: lists[list].map(claimed) }))
  }
}

export const PersonalTaskData = new PersonalTaskDataStore()

atLogout(PersonalTaskData.clear)
