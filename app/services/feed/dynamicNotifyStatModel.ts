import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import { untilLoaded } from '@/core/untilLoaded'
import { Net } from '../net'

/** The state of the comment that a notice is about. */
export const NotifyState = { OPEN: 1, ANSWERED: 2, REMOVED: 3 } as const

const states = observable(new Map<number, number>())

/** Whether the comments that notices are about have been answered or deleted. */
export const DynamicNotifyStatModel = {
  getInfo: (id: number): number => states.get(id) ?? NotifyState.OPEN,

  update: (id: number, state: number): void => void states.set(id, state),

  async fetch(ids: number[]): Promise<void> {
    if (ids.length > 0) states.merge((await Net.getDynamicNotifyStatus({ to_user_ids: ids.join(',') })).list)
  },

  /** Fetches the states of these comments, again and again until that succeeds. */
  need: (ids: number[]): void => void untilLoaded(() => DynamicNotifyStatModel.fetch(ids)),
}

atLogout(() => states.clear())
