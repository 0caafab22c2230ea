import type { Infer } from '@contract/codec'
import type {
  SuperInviteDayProfitItemRsp,
  SuperInviteDayTotalProfitItem,
  SuperInviteStatRsp,
  SuperInviteStatisticsReq,
  SuperInviteUserProfitItemRsp,
} from '@contract/records/agency'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import { dateText, dateTimeText, fromMonday } from '../time'
import type { World } from '../world'
import { type Activity, type Days, profitOf, sum } from './activity'
import type { Member } from './agencies'

type Question = Infer<typeof SuperInviteStatisticsReq>
type Range = Pick<Question, 'start_time' | 'end_time'>

/** `type` of a request that also asks for the activity of the members. */
export const DETAILED = 1

/** The days of a range in which the agent had members, the newest first. */
function daysIn({ start_time, end_time }: Range, first: string, today: string): string[] {
  if ([start_time, end_time].some((day) => !/^\d{4}-\d\d-\d\d$/.test(day) || Number.isNaN(Date.parse(day))))
    throw new Refusal(400, '日期格式错误')
  if (start_time > end_time) throw new Refusal(400, '开始时间不能大于结束时间')
  const from = start_time > first ? start_time : first
  const date = new Date(`${end_time < today ? end_time : today}T12:00:00`)
  const days: string[] = []
  for (; dateText(date.getTime()) >= from; date.setDate(date.getDate() - 1))
    days.push(dateText(date.getTime()))
  return days
}

const profits = (done: Activity): SuperInviteDayTotalProfitItem => ({
  total_profit: profitOf(done),
  msg_profit: done.message,
  vid_profit: done.video,
  gift_profit: done.gift + done.ownedGift,
  voi_profit: done.voice,
  supplement_dot: done.extra,
})

const average = (total: number, count: number) => (count === 0 ? 0 : Math.round(total / count))

/** What an agent sees: the earnings and activity of the agent's members, since each of them joined. */
export class Statistics {
  readonly #members: { member: Member; days: Days }[]
  readonly #today: string

  constructor(
    private readonly world: World,
    private readonly agent: Account,
  ) {
    const { agencies } = world
    agencies.requireAgent(agent)
    this.#today = dateText(world.now())
    this.#members = agencies.membersOf(agent).map((member) => ({ member, days: agencies.daysOf(member) }))
  }

  get overview(): SuperInviteStatRsp {
    const now = this.world.now()
    const yesterday = dateText(new Date(now).setDate(new Date(now).getDate() - 1))
    const weekday = (days: number) => dateText(fromMonday(now, days))
    const profit = (start_time: string, end_time = this.#today) =>
      profitOf(this.#sumOf(this.#daysIn({ start_time, end_time })))
    const joined = (day: string) =>
      this.#members.filter(({ member }) => dateText(member.since) === day).length
    const { id, avatar, nickname, show_number, registered } = this.agent
    return {
      id,
      avatar,
      nickname,
      show_number,
      create_time: dateTimeText(registered),
      today_profit: profit(this.#today),
      yesterday_profit: profit(yesterday, yesterday),
      week_profit: profit(weekday(0)),
      last_week_profit: profit(weekday(-7), weekday(-1)),
      month_profit: profit(`${this.#today.slice(0, 8)}01`),
      new_member: joined(this.#today),
      yesterday_new_member: joined(yesterday),
      total_member: this.#members.filter(({ member }) => !member.user.is_gone).length,
      active_member: this.#activeOn(this.#today),
      yesterday_active_member: this.#activeOn(yesterday),
      next_sp_num: 0,
      current_online: this.#members.filter(({ member }) => this.world.isOnlineFor(this.agent, member.user))
        .length,
    }
  }

  totals(range: Range): SuperInviteDayTotalProfitItem {
    return profits(this.#sumOf(this.#daysIn(range)))
  }

  /** A row for each day, the newest first. */
  byDay(range: Range): SuperInviteDayProfitItemRsp[] {
    return this.#daysIn(range).map((day) => ({
      ...profits(this.#sumOf([day])),
      active_member: this.#activeOn(day),
      day,
    }))
  }

  /**
   * A row for each member, or only for the member with this `show_number`. Members who have deleted their accounts are
   * only listed if they have earned something in these days.
   */
  byMember({ show_number, type, ...range }: Question): SuperInviteUserProfitItemRsp[] {
    const number = show_number.trim()
    const days = this.#daysIn(range)
    return this.#members
      .filter(({ member }) => !number || member.user.show_number === number)
      .map(({ member, days: done }) => ({ member, done: sum(days.map((day) => done.get(day) ?? {})) }))
      .filter(({ member, done }) => !member.user.is_gone || profitOf(done) > 0)
      .map(({ member, done }) => this.#row(member, done, type))
  }

  #row({ user, since }: Member, done: Activity, type: number): SuperInviteUserProfitItemRsp {
    const { world, agent } = this
    const shown = type === DETAILED ? done : sum([])
    return {
      ...profits(done),
      gift_profit: done.gift,
      kn_gift_profit: done.ownedGift,
      id: user.id,
      avatar: user.avatar,
      nickname: user.nickname,
      show_number: user.show_number,
      create_time: dateTimeText(since),
      accost_num: shown.greetings,
      online_time: shown.online,
      recv_chat: shown.received,
      reply_chat: shown.answered,
      recv_call: shown.callsReceived,
      answer_call: shown.callsAnswered,
      reject_call: shown.callsRejected,
      invite_call: shown.callsPlaced,
      msg_average_recv_time: average(shown.answerTime, shown.answered),
      call_average_recv_time: average(shown.callTime, shown.calls),
      // Empty while the member is online.
      recent_login_time: world.isOnline(user) ? '' : dateTimeText(user.seen),
      online: world.isOnlineFor(agent, user) ? 1 : 0,
      has_connections: 0,
      sp_invite_nickname: agent.nickname,
      sp_invite_show_number: agent.show_number,
    }
  }

  #daysIn(range: Range): string[] {
    const joined = this.#members.map(({ member }) => dateText(member.since))
    return daysIn(range, joined.sort()[0] ?? this.#today, this.#today)
  }

  #sumOf(days: string[]): Activity {
    return sum(this.#members.flatMap(({ days: done }) => days.map((day) => done.get(day) ?? {})))
  }

  #activeOn(day: string): number {
    const wasSeen = ({ seen, is_gone }: Account) => !is_gone && dateText(seen) === day
    return this.#members.filter(({ member, days }) => days.has(day) || wasSeen(member.user)).length
  }
}
