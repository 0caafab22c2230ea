import { observable } from 'mobx'

/** The modal sign over everything while something long runs. */
export const loading = observable({
  /** Its text, or null while there is none. */
  desc: null as string | null,
  /** The layer that was on top when it came up. */
  over: 0,
})
