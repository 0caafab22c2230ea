import type { AcquisitionRecordRsp } from '@contract/records/help'
import { atLogout } from '@/core/account'
import { Held } from '@/core/held'
import { Net } from '../net'

/** The personal data that the app collects. */
export const AcquisitionData = new Held(Net.acquisition)

/** The periods that the user can choose, by their code in requests. */
export const periods = { 1: '最近七天', 2: '最近半个月', 3: '最近一个月' }
export type Period = keyof typeof periods

interface Known extends Omit<AcquisitionRecordRsp, 'list'> {
  counts: { [P in Period]?: AcquisitionRecordRsp['list'] }
}

const known = new Map<number, Known>()

/**
 * What the server has stored of one kind of personal data, and how often the data were used in `period`. The replies
 * are kept until the logout.
 */
export async function acquisitionRecord(id: number, period: Period): Promise<AcquisitionRecordRsp> {
  if (!known.get(id)?.counts[period]) {
    const { list, ...rest } = await Net.acquisitionRecord({ scene_id: id, last_date: period })
    known.set(id, { ...rest, counts: { ...known.get(id)?.counts, [period]: list } })
  }
  const { counts, ...rest } = known.get(id)!
  return { ...rest, list: counts[period]! }
}

atLogout(() => known.clear())
