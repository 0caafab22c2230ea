import { observable, reaction } from 'mobx'

const LOOK = 20_000
/** Clocks differ: the day turns here when it has surely turned on the server. */
const LATE = 60_000

/** A name for the present day. */
export const dayNow = (): string => new Date(Date.now() - LATE).toDateString()

const day = observable.box(dayNow())

/** The same, as far as it has been noticed: what is drawn with it is drawn anew when the day turns. */
export const today = (): string => day.get()

/** Notices when the day turns, while the user is signed in. Returns how to stop. */
export function followDays(): () => void {
  const look = () => day.set(dayNow())
  look()
  const timer = setInterval(look, LOOK)
  return () => clearInterval(timer)
}

/** What goes by the day registers here, where it is made, how it is asked for anew: it may be on the screen at midnight. */
export const atNewDay = (renew: () => void): void => void reaction(today, renew)
