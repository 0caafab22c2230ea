import type { SuperInviteStatisticsReq } from '@contract/records/agency'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { pageOf } from '../api/lookup'
import { Refusal } from '../api/refusal'
import { Statistics } from './statistics'
import { dayTable, memberTable } from './tables'

const ROWS = 15
const APPLICATIONS = 10

/** Statistics of the agent's own members. Refuses users who are not agents, and requests for the members of others. */
function statisticsFor(
  { world, me }: MemberContext,
  { id }: Pick<SuperInviteStatisticsReq, 'id'>,
): Statistics {
  const statistics = new Statistics(world, me)
  if (id !== 0 && id !== me.id) throw new Refusal(403, '只能查看自己的成员')
  return statistics
}

export const agency = {
  organizeStat: ({ world, me }) => new Statistics(world, me).overview,

  organizeStatDay(context, question) {
    const statistics = statisticsFor(context, question)
    return {
      list: pageOf(statistics.byDay(question), question.page, ROWS),
      total_data: statistics.totals(question),
    }
  },

  organizeStatDayExport: (context, question) => dayTable(statisticsFor(context, question).byDay(question)),

  organizeStatChildMember(context, question) {
    const statistics = statisticsFor(context, question)
    return {
      list: pageOf(statistics.byMember(question), question.page, ROWS),
      total_data: statistics.totals(question),
    }
  },

  organizeStatChildMemberExport: (context, question) =>
    memberTable(statisticsFor(context, question).byMember(question), question.type),

  organizeApply({ world, me }, { show_number }) {
    world.agencies.requireAgent(me)
    world.applications.apply(me, show_number)
  },

  organizeApplyRecord({ world, me }, { page }) {
    world.agencies.requireAgent(me)
    return { list: pageOf(world.applications.recordsOf(me), page, APPLICATIONS) }
  },
} satisfies MemberHandlers
