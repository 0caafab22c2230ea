import { observable, reaction } from 'mobx'

const LOOK = 20_000
/** In milliseconds. Clocks differ, so the day changes a minute late: by then it has surely changed on the server. */
const LATE = 60_000

/** The current day as a text, to be compared with other days. */
export const dayNow = (): string => new Date(Date.now() - LATE).toDateString()

const day = observable.box(dayNow())

/** Like `dayNow`, but observable: a component that reads it is drawn again when the day changes. */
export const today = (): string => day.get()

/** Whether a moment, in seconds since the epoch, is today. */
export const isToday = (seconds: number): boolean =>
  new Date(seconds * 1000).toDateString() === new Date().toDateString()

/** Keeps `today` up to date. Runs while the user is signed in; the returned function ends it. */
export function followDays(): () => void {
  const look = () => day.set(dayNow())
  look()
  const timer = setInterval(look, LOOK)
  return () => clearInterval(timer)
}

/** Registers a function that fetches daily data again when the day changes: a page may be open at midnight. */
export const atNewDay = (renew: () => void): void => void reaction(today, renew)
