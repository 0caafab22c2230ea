import type { AwardSignal, TaskFinishSignal } from '@contract/records/signals'
import { when } from 'mobx'
import { atNewDay } from '@/core/day'
import { Global } from '@/core/global'
import { untilLoaded } from '@/core/untilLoaded'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { GiftEffects } from '../gifts/giftEffects'
import { inTurn } from './inTurn'
import { CLAIMED, PersonalTaskData } from './personalTaskData'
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

/** What has to be seen first. */
const isSomethingShown = () =>
  Navigator.isCallPageOpen ||
  layers.isPaying ||
  GiftEffects.effects.current !== null ||
  Toast.current !== null

/** An envelope opens at once, though never over a call, a payment or the effect of a gift, nor under a message. */
function openEnvelope(open: () => Promise<unknown>, isFresh?: Promise<void>): void {
  const { session } = Global
  inTurn(async () => {
    await isFresh
    await when(() => !isSomethingShown())
    if (session === Global.session) await open()
  })
}

/** Whether the envelope is opened or put aside: every list shows what there is to claim. */
export function taskFinished(signal: TaskFinishSignal): void {
  const isFresh = PersonalTaskData.forceGet().catch(() => {})
  openEnvelope(async () => {
    const task = PersonalTaskData.find(signal.task_id, signal.task_type)
    if (task?.status !== CLAIMED) await Popup.showTaskFinishPopup(signal)
  }, isFresh)
}

export const awardGiven = (signal: AwardSignal): void =>
  openEnvelope(() => Popup.showSystemAwardPopup(signal))
