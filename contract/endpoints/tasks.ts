/*
 * Describes the calls for tasks, signing in and the coin pool; those that reply with an award or
 * carve up the pool set `once`, the others do not.
 */
import { endpoint, nothing } from '../endpoint'
import { IdReq, TypeReq } from '../records/common'
import {
  CoinPoolCarveupRsp,
  CoinPoolRankReq,
  CoinPoolRankRsp,
  CoinPoolRsp,
  SignTaskRsp,
  TaskAwardRsp,
  TaskListRsp,
} from '../records/tasks'

// Tasks, sign-in calendar and coin pool.
export const taskList = endpoint('/task/get', nothing, TaskListRsp)
export const taskGet = endpoint('/task/task_get', IdReq, TaskAwardRsp, { once: true })
/**
 * Replies with the same record as `taskGet`; `signTask` takes the same request and header but
 * lacks `once`.
 */
export const sign = endpoint('/task/sign', TypeReq, TaskAwardRsp, { header: 'version', once: true })
export const signTask = endpoint('/task/sign_task', TypeReq, SignTaskRsp, { header: 'version' })
export const coinPool = endpoint('/coin_pool', nothing, CoinPoolRsp)
export const coinPoolRank = endpoint('/coin_pool/rank', CoinPoolRankReq, CoinPoolRankRsp)
export const carveCoinPool = endpoint('/coin_pool/carve_up', nothing, CoinPoolCarveupRsp, { once: true })
