import { any, type Codec, dict, type Infer, int, list, num, opt, record, str } from '../codec'
import { AppoReq } from './match'
import { UserAccountInfo } from './user'

const task = record({
  name: str,
  id: int,
  pic: str,
  desc: str,
  jump_route: str, // page of the app where the task is done
  event_code: str, // what the user has to do, such as "accost" or "video_call"
  status: int, // 1 not done, 2 done and not claimed, 3 claimed
  award: opt(dict(any)), // "type" (an `AwardKind`) and "num"
  finish: dict(any), // progress: "current" of "num", in "unit"; if the unit is minutes, "current" is in seconds
  extra_task: any, // further tasks, the first of which is shown with this one
  sort: int, // order: of tasks with the same `status`, the largest number comes first
  type: opt(int), // 1 daily, 2 only once
})
export type TaskItem = Omit<Infer<typeof task>, 'extra_task'> & { extra_task: TaskItem[] | null }
export const TaskItem: Codec<TaskItem> = record({
  ...task.shape,
  extra_task: opt<TaskItem[]>({
    read: (value) => list(TaskItem).read(value),
    write: (value) => list(TaskItem).write(value),
  }),
})

export const TaskListRsp = record({ daily: list(TaskItem), once: list(TaskItem), task_tips: str })
export type TaskListRsp = Infer<typeof TaskListRsp>

export const TaskAwardRsp = record({
  type: int, // an `AwardKind`
  num: any, // a number or a text
  task_id: opt(int),
  account: opt(UserAccountInfo),
})
export type TaskAwardRsp = Infer<typeof TaskAwardRsp>

/** The award for one day of the sign-in calendar. */
export const SignItem = record({
  id: int,
  num: int,
  mark: int, // number of the day, from 1
  type: int, // an `AwardKind`
  is_chest: int, // 1: a chest is shown instead of the award
})
export type SignItem = Infer<typeof SignItem>

export const SignTaskRsp = record({
  content: list(SignItem),
  step: int, // on how many days of the calendar the user has signed in, without a gap
  finish: int, // 1: the user has signed in on all days of the calendar
  new_round: int, // 1: the user has not signed in on any day of the calendar yet
  can_sign: int, // 1 can sign in today
})
export type SignTaskRsp = Infer<typeof SignTaskRsp>

export const CoinPoolRankItem = record({ num: int, id: int, nickname: str, avatar: str })
export type CoinPoolRankItem = Infer<typeof CoinPoolRankItem>

/** The weekly pool: it fills for a week, and is shared in the next week. Women share points, everybody else coins. */
export const CoinPoolRsp = record({
  num: int, // what this week's pool holds so far
  last_num: int, // what last week's pool held before it was shared
  rank_list: list(CoinPoolRankItem),
  open_carve_up: int, // when the sharing of last week's pool begins; seconds since the epoch
  close_carve_up: int, // when the sharing ends; seconds since the epoch
  carve_up_num: int, // shares that the user can still take
  can_carve_up: int, // 0: the user gets no share, 1: can take a share, 2: has taken all
  rule_desc: list(str), // numbers for the text of the rules, by position
  // How users get shares, as rows of "num" and "val": who reaches the amount "num" gets "val" shares.
  reward_config: list(dict(any)), // by coins that men spend, or points that women earn, with calls and gifts
  recharge_config: list(dict(any)), // by yuan paid: by men themselves, or by the friends whom women have invited
  invite_config: opt(list(dict(any))), // by invited friends; null for women
  success_condition: dict(any), // an invited friend counts after earning "profit" points or paying "recharge" yuan
})
export type CoinPoolRsp = Infer<typeof CoinPoolRsp>

export const CoinPoolRankReq = AppoReq
export type CoinPoolRankReq = AppoReq

export const CoinPoolRankRsp = record({ list: list(CoinPoolRankItem) })
export type CoinPoolRankRsp = Infer<typeof CoinPoolRankRsp>

export const CoinPoolCarveupRsp = record({ award_coin: int, award_score: num, account: opt(UserAccountInfo) })
export type CoinPoolCarveupRsp = Infer<typeof CoinPoolCarveupRsp>
