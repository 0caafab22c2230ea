import type { FemaleGrowUpRsp } from '@contract/records/earnings'
import type { Account } from '../account'
import { MINUTE, SECOND } from '../time'
import type { World } from '../world'
import type { TaskEvent } from './diary'

/**
 * The titles that women can earn. `from` is the score that a title needs in a week. This score has nothing to do with
 * the points that women exchange.
 */
const titles = [
  { from: 0, name: '初来乍到', detail: '正常推荐' },
  { from: 20, name: '小有名气', detail: '首页推荐加成10%' },
  { from: 60, name: '人气之星', detail: '首页推荐加成30%，优先匹配' },
  { from: 120, name: '心动女神', detail: '首页置顶推荐，优先匹配' },
]

/** The events that raise the score, by `points` each time, or each second of a `video_call` or `voice_call`. */
const rules: { key: string; val: string; event: TaskEvent; points: number }[] = [
  { key: '和朋友聊天', val: '每天每位朋友1分', event: 'chat', points: 1 },
  { key: '认识新朋友', val: '每位再加1分', event: 'new_chat', points: 1 },
  { key: '接听通话', val: '每次2分', event: 'call_answered', points: 2 },
  { key: '视频通话', val: '每分钟1分', event: 'video_call', points: SECOND / MINUTE },
  { key: '语音通话', val: '每分钟0.5分', event: 'voice_call', points: SECOND / MINUTE / 2 },
]

/** A woman's score this week and last week, and the title that she has earned last week. */
export function growthOf({ tasks: { days, diary } }: World, { id }: Account): FemaleGrowUpRsp {
  const scoreFrom = (monday: number) => {
    const counted = rules.map(({ event, points }) => points * diary.count(id, event, monday, monday + 7))
    return Math.round(counted.reduce((sum, points) => sum + points, 0) * 10) / 10
  }
  const lastScore = scoreFrom(days.monday - 7)
  return {
    score: scoreFrom(days.monday),
    last_score: lastScore,
    last_level: titles.findLast(({ from }) => lastScore >= from)!.name,
    list: titles.map(({ from, name, detail }, index) => ({
      name,
      detail,
      score: index + 1 < titles.length ? `${from}-${titles[index + 1]!.from - 1}` : `≥${from}`,
    })),
    rule: rules.map(({ key, val }) => ({ key, val })),
    rule_desc: '1. 及时[回复消息]，聊得越多分值越高;2. 视频时保持[光线充足]，对方更愿意多聊一会儿',
  }
}
