import type { Account } from '../account'
import type { World } from '../world'
import { Refusal } from './refusal'

export const pageOf = <T>(list: T[], page: number, length: number) =>
  list.slice((page - 1) * length, page * length)

/** Somebody else, whom the signed-in user may see. */
export function personAt(world: World, me: Account, id: number): Account {
  const user = world.accounts.get(id)
  if (!user || user.new_flg || user === me) throw new Refusal(404, '用户不存在')
  return user
}

/**
 * The rows that follow a cursor, the id of the last row that the app has got; 0 asks for the first. That row need not be
 * there any more: rows are numbered as they come, and the newest stands first.
 */
export function rowsAfter<Row extends { id: number }>(rows: Row[], cursor: number, length: number) {
  const list = rows.filter(({ id }) => cursor === 0 || id < cursor).slice(0, length)
  return { list, last_id: list.at(-1)?.id ?? cursor }
}
