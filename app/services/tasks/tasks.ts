import type { AwardSignal, TaskFinishSignal } from '@contract/records/signals'
import type { ImMessage } from '@contract/relay'
import { atNewDay, isToday } from '@/core/day'
import { untilLoaded } from '@/core/untilLoaded'
import { Popup } from '@/navigation/popup'
import { inTurn } from './inTurn'
import { CLAIMED, DONE, PersonalTaskData } from './personalTaskData'
import { SignTaskData } from './signTaskData'

const DELAY = 3000

/**
 * Fetches the tasks and the daily sign-in after three seconds, so that the first screen loads first. Returns a function
 * that prevents this.
 */
export function startTasks(): () => void {
  const timer = setTimeout(() => {
    void untilLoaded(PersonalTaskData.get)
    void untilLoaded(SignTaskData.getSignTask)
  }, DELAY)
  return () => clearTimeout(timer)
}

/** Fetches the tasks and the daily sign-in again, after the server has changed them or a new day has begun. */
export function refreshTasks(): void {
  void untilLoaded(() => PersonalTaskData.forceGet())
  void untilLoaded(() => SignTaskData.forceGet())
}

atNewDay(refreshTasks)

/**
 * Runs when the user has finished a task. Fetches the tasks, so that all lists offer the award, and opens a popup with
 * the award if it can still be claimed. Another server's list may not show yet that the task is finished, or lack it:
 * then it is enough that the signal is from today.
 */
export function taskFinished(signal: TaskFinishSignal, { timestamp }: Pick<ImMessage, 'timestamp'>): void {
  const isFresh = PersonalTaskData.forceGet().catch(() => {})
  inTurn(async () => {
    const status = PersonalTaskData.find(signal.task_id, signal.task_type)?.status
    const isOpen = isToday(timestamp) ? status !== CLAIMED : status === DONE
    if (isOpen) await Popup.showTaskFinishPopup(signal)
  }, isFresh)
}

export const awardGiven = (signal: AwardSignal): void => inTurn(() => Popup.showSystemAwardPopup(signal))
