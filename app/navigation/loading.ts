import { observable } from 'mobx'

/** The modal sign over everything while something long runs: its text, or null while there is none. */
export const loading = observable({ desc: null as string | null })
