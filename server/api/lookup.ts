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

/** The rows after a cursor, which is the id of the last row that the app holds; 0 asks for the first. */
export function rowsAfter<Row extends { id: number }>(rows: Row[], cursor: number, length: number) {
  const start = cursor === 0 ? 0 : rows.findIndex(({ id }) => id === cursor) + 1
  const list = cursor !== 0 && start === 0 ? [] : rows.slice(start, start + length)
  return { list, last_id: list.at(-1)?.id ?? cursor }
}
