import { observable } from 'mobx'
import { atLogout } from '@/core/account'
import { untilLoaded } from '@/core/untilLoaded'
import { Net } from '../net'

/** How the comment of a notice stands. */
export const NotifyState = { OPEN: 1, ANSWERED: 2, REMOVED: 3 } as const

const states = observable(new Map<number, number>())

/** Whether the comments that notices tell of have been answered, or are gone. */
export const DynamicNotifyStatModel = {
  getInfo: (id: number): number => states.get(id) ?? NotifyState.OPEN,

  update: (id: number, state: number): void => void states.set(id, state),

  async fetch(ids: number[]): Promise<void> {
    if (ids.length > 0) states.merge((await Net.getDynamicNotifyStatus({ to_user_ids: ids.join(',') })).list)
  },

  /** Asks for them until they are known. */
  need: (ids: number[]): void => void untilLoaded(() => DynamicNotifyStatModel.fetch(ids)),
}

atLogout(() => states.clear())
