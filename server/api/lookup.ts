import type { Account } from '../account'
import type { World } from '../world'
import { Refusal } from './refusal'

export const pageOf = <T>(list: T[], page: number, length: number) =>
  list.slice((page - 1) * length, page * length)

/** Another user's account. Fails if there is none, if it was deleted, or if its first profile is not complete. */
export function personAt(world: World, me: Account, id: number): Account {
  const user = world.accounts.get(id)
  if (!user || user.new_flg || user === me) throw new Refusal(404, '用户不存在')
  return user
}

/**
 * The next page of a list that begins with the newest row, which has the highest id. `cursor` is the id of the last row
 * that the app has got, or 0 for the first page; this row may have been deleted since.
 */
export function rowsAfter<Row extends { id: number }>(rows: Row[], cursor: number, length: number) {
  const list = rows.filter(({ id }) => cursor === 0 || id < cursor).slice(0, length)
  return { list, last_id: list.at(-1)?.id ?? cursor }
}
