import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { UserScoreRecordItem } from '@contract/records/earnings'
import type { Account } from '../account'
import { dateText, dateTimeText, DAY } from '../time'
import type { LedgerRow } from '../wallet/ledger'
import type { World } from '../world'
import { expectedEnd, Status } from './exchanges'

/** `status` of an entry whose points were exchanged. */
export const EXCHANGED = 4

const entry = (id: number, time: number, change_num: number, tip: string, status: number) => ({
  id,
  change_num,
  tip,
  create_time: dateTimeText(time),
  status,
  reason: '',
  extra_tip: '',
  device_type: 1,
  send_time: null,
})

function booked(world: World, row: LedgerRow): UserScoreRecordItem {
  const exchange = world.exchanges.paidBy(row)
  const shown = entry(row.id, row.time, row.amount, row.tip, exchange ? EXCHANGED : PASSED)
  if (!exchange || exchange.status === Status.DONE) return shown
  if (exchange.reason) return { ...shown, status: REFUSED, reason: exchange.reason }
  return { ...shown, status: REVIEWING, send_time: dateTimeText(expectedEnd(exchange)) }
}

/** All changes of a user's points, and the points for messages that the user has not answered. The newest first. */
export function pointsOf(world: World, me: Account): UserScoreRecordItem[] {
  const now = world.now()
  const missed = world.sending.rewards.missedBy(me).map(({ id, time, until, points, payer }) => {
    const shown = entry(id, time, points, `[${payer.nickname}]的消息`, REVIEWING)
    return until < now
      ? { ...shown, status: REFUSED, reason: '24小时内未回复，积分已失效' }
      : { ...shown, extra_tip: '回复后立即到账', send_time: dateTimeText(until) }
  })
  const rows = world.ledger.rowsOf(me.id, 'score').map((row) => booked(world, row))
  return [...rows, ...missed].toSorted((one, other) => other.id - one.id)
}

/** Points that the user has earned today and yesterday, can still earn (`in_transit`), and has lost today. */
export function figuresOf(world: World, me: Account) {
  const now = world.now()
  const isFrom = (day: number) => (row: { time: number }) => dateText(row.time) === dateText(day)
  const sum = (points: number[]) => points.reduce((total, one) => total + one, 0)
  const earned = (day: number) =>
    sum(
      world.ledger
        .rowsOf(me.id, 'score')
        .filter(isFrom(day))
        .filter(({ amount, purpose }) => amount > 0 && purpose !== 'refund')
        .map(({ amount }) => amount),
    )
  const missed = world.sending.rewards.missedBy(me)
  const points = (rewards: typeof missed) => sum(rewards.map((reward) => reward.points))
  return {
    today_user_dot: earned(now),
    yesterday_user_dot: earned(now - DAY),
    in_transit: points(missed.filter(({ until }) => until >= now)),
    // `until` is when the time to answer ran out.
    on_avail_dot: points(
      missed.filter((reward) => reward.until < now && isFrom(now)({ time: reward.until })),
    ),
  }
}
