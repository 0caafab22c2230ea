import { any, type Codec, dict, type Infer, int, list, num, opt, record, str } from '../codec'
import { AppoReq } from './match'
import { UserAccountInfo } from './user'

const task = record({
  name: str,
  id: int,
  pic: str,
  desc: str,
  jump_route: str,
  event_code: str,
  status: int, // 1 not done, 2 done and not claimed, 3 claimed
  award: opt(dict(any)), // "type" (award kind), "num"
  finish: dict(any), // "current", "num" (the goal), "unit"
  extra_task: any,
  sort: int,
  type: opt(int), // 1 daily, 2 one-time; set by the app after reading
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
  type: int, // award kind
  num: any, // a number or a text
  task_id: opt(int),
  account: opt(UserAccountInfo),
})
export type TaskAwardRsp = Infer<typeof TaskAwardRsp>

export const SignItem = record({
  id: int,
  num: int,
  mark: int, // number of the day in the cycle
  type: int, // award kind
  is_chest: int, // 1 a chest day
})
export type SignItem = Infer<typeof SignItem>

export const SignTaskRsp = record({
  content: list(SignItem),
  step: int, // days signed so far
  finish: int,
  new_round: int,
  can_sign: int, // 1 can sign in today
})
export type SignTaskRsp = Infer<typeof SignTaskRsp>

export const CoinPoolRankItem = record({ num: int, id: int, nickname: str, avatar: str })
export type CoinPoolRankItem = Infer<typeof CoinPoolRankItem>

/** The weekly pool: in points for a female user, in coins for everyone else. */
export const CoinPoolRsp = record({
  num: int,
  last_num: int,
  rank_list: list(CoinPoolRankItem),
  open_carve_up: int, // seconds since the epoch
  close_carve_up: int, // seconds since the epoch
  carve_up_num: int, // shares left this week
  can_carve_up: int, // 0 not eligible, 1 may take a share, 2 taken
  rule_desc: list(str), // figures of the rule text, by position
  reward_config: list(dict(any)), // condition tables: rows of "num" (threshold) and "val" (shares)
  recharge_config: list(dict(any)),
  invite_config: opt(list(dict(any))),
  success_condition: dict(any),
})
export type CoinPoolRsp = Infer<typeof CoinPoolRsp>

export const CoinPoolRankReq = AppoReq
export type CoinPoolRankReq = AppoReq

export const CoinPoolRankRsp = record({ list: list(CoinPoolRankItem) })
export type CoinPoolRankRsp = Infer<typeof CoinPoolRankRsp>

export const CoinPoolCarveupRsp = record({ award_coin: int, award_score: num, account: opt(UserAccountInfo) })
export type CoinPoolCarveupRsp = Infer<typeof CoinPoolCarveupRsp>
