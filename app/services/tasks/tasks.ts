import type { AwardSignal, TaskFinishSignal } from '@contract/records/signals'
import { atNewDay } from '@/core/day'
import { untilLoaded } from '@/core/untilLoaded'
import { Popup } from '@/navigation/popup'
import { inTurn } from './inTurn'
import { DONE, PersonalTaskData } from './personalTaskData'
import { SignTaskData } from './signTaskData'

const DELAY = 3000

/** Fetches the tasks and the sign-in once the first screen is there. Returns how to stop. */
export function startTasks(): () => void {
  const timer = setTimeout(() => {
    void untilLoaded(PersonalTaskData.get)
    void untilLoaded(SignTaskData.getSignTask)
  }, DELAY)
  return () => clearTimeout(timer)
}

/** The server has changed the tasks, or the day has turned. */
export function refreshTasks(): void {
  void untilLoaded(() => PersonalTaskData.forceGet())
  void untilLoaded(() => SignTaskData.forceGet())
}

atNewDay(refreshTasks)

/**
 * Its envelope comes only while the award waits: the task may be one of yesterday. Whether it is opened or put aside,
 * every list shows what there is to claim.
 */
export function taskFinished(signal: TaskFinishSignal): void {
  const isFresh = PersonalTaskData.forceGet().catch(() => {})
  inTurn(async () => {
    const task = PersonalTaskData.find(signal.task_id, signal.task_type)
    if (task?.status === DONE) await Popup.showTaskFinishPopup(signal)
  }, isFresh)
}

export const awardGiven = (signal: AwardSignal): void => inTurn(() => Popup.showSystemAwardPopup(signal))
