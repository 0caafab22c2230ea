import { REFUSED } from '@contract/codes'
import { Net } from '../net'
import { surely } from '../surely'

export const applicationsOn = async (page: number) => (await Net.organizeApplyRecord({ page, type: 1 })).list

/** Applies for the user with this user number to become a member of the signed-in agent. */
export const applyForMember = (number: string): Promise<void> =>
  surely(
    () => Net.organizeApply({ show_number: number }),
    async () =>
      (await applicationsOn(1)).some(
        ({ show_number, status }) => show_number === number.trim() && status !== REFUSED,
      ),
  )
