import { MessageKind, VIDEO } from '@contract/codes'
import type { TaskItem } from '@contract/records/tasks'
import type { UserAccountOther } from '@contract/records/user'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import type { Call } from '../call/call'
import { FILES_ROOT } from '../media/files'
import { GREETING_KINDS } from '../mine/sayHellos'
import { type Grant, grant } from '../wallet/awards'
import type { World } from '../world'
import { DAILY, type Task, tasks } from './catalogue'
import { Days } from './days'
import { Diary, type TaskEvent } from './diary'
import { SignIns } from './signIns'

const GIFTS: number[] = [MessageKind.GIFT, MessageKind.BLIND_BOX]

export const OPEN = 1
export const DONE = 2
export const CLAIMED = 3

type Figures = Pick<
  UserAccountOther,
  'chat_num' | 'new_chat_num' | 'recv_video' | 'answer_video' | 'video_time'
>

/** Counts what users do, and gives them awards for finished tasks. */
export class Tasks {
  readonly days: Days
  readonly diary: Diary
  readonly signIns: SignIns
  /** Whether users are offered activities, sign-ins, awards for answers, and popups about finished tasks. */
  offersAwards = true
  readonly #announced = new Set<string>()
  /** What has been counted and must not be counted again, such as the first message to a person. */
  readonly #met = new Set<string>()

  constructor(private readonly world: World) {
    this.days = new Days(() => world.now())
    this.diary = new Diary(this.days)
    this.signIns = new SignIns(world, this.days)
  }

  /** Counts what a user has done, and announces the tasks that are finished now. */
  did(user: Account, event: TaskEvent, amount = 1): void {
    this.diary.note(user.id, event, amount)
    this.#announce(user)
  }

  wrote(sender: Account, receiver: Account, kind: number): void {
    const pair = `${sender.id}_${receiver.id}`
    if (GREETING_KINDS.includes(kind)) this.diary.note(sender.id, 'accost', 1)
    if (GIFTS.includes(kind)) this.diary.note(sender.id, 'gift', 1)
    if (this.#isFirst(`chat_${pair}_${this.days.today}`)) this.diary.note(sender.id, 'chat', 1)
    if (this.#isFirst(`chat_${pair}`)) this.diary.note(sender.id, 'new_chat', 1)
    this.#announce(sender)
  }

  /** Counts a person whom the user follows, but only the first time. */
  followed(user: Account, other: Account): void {
    if (this.#isFirst(`follow_${user.id}_${other.id}`)) this.did(user, 'follow')
  }

  /** Counts a call that has ended, and announces the tasks that were finished during the call. */
  called({ placed, answered, duration, sides }: Call): void {
    const { callee, type, isMatched } = placed
    if (!isMatched) this.diary.note(callee.id, 'call_received', 1)
    if (!isMatched && answered !== null) this.diary.note(callee.id, 'call_answered', 1)
    for (const { id } of sides) {
      this.diary.note(id, type === VIDEO ? 'video_call' : 'voice_call', duration)
      if (isMatched) this.diary.note(id, 'match_call_times', duration)
      else if (type === VIDEO) this.diary.note(id, 'private_video_time', duration)
    }
    for (const side of sides) this.#announce(side)
  }

  /** The daily or the one-time tasks of a user, as the app gets them. */
  listOf(user: Account, type: Task['type']): TaskItem[] {
    const shown = tasksOf(user).filter((task) => task.type === type)
    return shown.map((task, index) => ({
      id: task.id,
      type,
      name: task.name,
      desc: task.desc,
      pic: `${FILES_ROOT}tasks/${task.event}.svg`,
      jump_route: task.route,
      event_code: task.event,
      status: this.#statusOf(user, task),
      award: { type: task.award.type, num: task.award.num },
      finish: {
        current: Math.min(task.goal, this.#progressOf(user, task)),
        num: task.shown ?? task.goal,
        unit: task.unit,
      },
      extra_task: null,
      sort: shown.length - index,
    }))
  }

  /** Gives the award for a finished task, only once. */
  claim(user: Account, id: number): Grant {
    const task = tasksOf(user).find((task) => task.id === id)
    if (!task) throw new Refusal(404, '任务不存在')
    if (this.#statusOf(user, task) === OPEN) throw new Refusal(400, '任务还没有完成哦')
    if (!this.world.given.take(user, this.#awardOf(task))) throw new Refusal(400, '奖励已经领取过了')
    grant(this.world, user, task.award, `任务奖励[${task.name}]`)
    return task.award
  }

  /** For `/dev`: finishes a task by counting what is still missing from its goal. */
  finish(user: Account, task: Task): void {
    const missing = task.goal - this.#progressOf(user, task)
    if (missing > 0) this.did(user, task.event, missing)
  }

  figuresOf({ id }: Account): Figures {
    const { today: day } = this.days
    const today = (event: TaskEvent) => this.diary.count(id, event, day)
    const twoDays = (event: TaskEvent) => this.diary.count(id, event, day - 1)
    return {
      chat_num: today('chat'),
      new_chat_num: today('new_chat'),
      recv_video: twoDays('call_received'),
      answer_video: twoDays('call_answered'),
      video_time: today('video_call') + today('voice_call'),
    }
  }

  #isFirst(meeting: string): boolean {
    return !this.#met.has(meeting) && Boolean(this.#met.add(meeting))
  }

  /** Announces finished tasks. During a call this has to wait: the popup would cover the call. */
  #announce(user: Account): void {
    if (!this.offersAwards || user.always_online || this.world.calls.of(user)) return
    for (const task of tasksOf(user)) {
      const key = `${user.id} ${this.#awardOf(task)}`
      if (this.#announced.has(key) || this.#statusOf(user, task) !== DONE) continue
      this.#announced.add(key)
      this.world.signal(user.id, 'task_finish_signal', {
        type: task.award.type,
        num: task.award.num,
        task_id: task.id,
        task_type: task.type,
        task_name: task.name,
      })
    }
  }

  #progressOf(user: Account, { event, type }: Task): number {
    return this.diary.count(user.id, event, type === DAILY ? this.days.today : 0)
  }

  #statusOf(user: Account, task: Task): number {
    if (this.world.given.has(user, this.#awardOf(task))) return CLAIMED
    return this.#progressOf(user, task) >= task.goal ? DONE : OPEN
  }

  /** Names the award of a task. A daily task has a new award each day. */
  #awardOf({ id, type }: Task): string {
    return `task ${id} ${type === DAILY ? this.days.today : ''}`
  }
}

export const tasksOf = (user: Account) => tasks.filter(({ sex }) => !sex || sex === user.sex)
