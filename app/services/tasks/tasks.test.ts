import { AwardKind } from '@contract/codes'
import { expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { Net } from '../net'
import { CLAIMED, DONE, OPEN } from './personalTaskData'
import { awardGiven, taskFinished } from './tasks'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))

const door = new Door<object>(async () => ({ default: () => null }))
const openPage = (name: string) => () => {
  const page = layers.add(door, {}, { look: 'page', name })
  return () => layers.close(page)
}
function showMessage(): () => void {
  Toast.current = { id: 1, text: '充值成功', type: 'center' }
  return () => (Toast.current = null)
}

test.each([
  ['an earlier message', showMessage],
  ['a call', openPage('CALL_MAIN_PAGE')],
  ['a recording', openPage('CAMERA')],
])('the popup of an award opens only after %s has ended', async (_, begin) => {
  const open = vi.spyOn(Popup, 'showSystemAwardPopup').mockReset().mockResolvedValue(undefined)
  const end = begin()
  awardGiven({ title: '充值金豆', award: [] })
  await wait(20)
  expect(open).not.toHaveBeenCalled()
  end()
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce())
})

test('an award that has waited opens after a popup that has opened in the meantime', async () => {
  const open = vi.spyOn(Popup, 'showSystemAwardPopup').mockReset().mockResolvedValue(undefined)
  const endCall = openPage('CALL_MAIN_PAGE')()
  awardGiven({ title: '充值金豆', award: [] })
  const popup = layers.add(door, {}, { look: 'dialog', name: 'popup' })
  endCall()
  await wait(20)
  expect(open).not.toHaveBeenCalled()
  layers.close(popup)
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce())
})

const now = Date.now() / 1000

test.each([
  ['is not shown if the task has started again on a new day', OPEN, 0, 0],
  ['is shown if the award can be claimed', DONE, 0, 1],
  ['is shown although the list does not know yet that the task is finished', OPEN, now, 1],
  ['is not shown if the award was already claimed', CLAIMED, now, 0],
])('the popup of a finished task %s', async (_, status, timestamp, times) => {
  const open = vi.spyOn(Popup, 'showTaskFinishPopup').mockReset().mockResolvedValue(undefined)
  vi.spyOn(Net, 'taskList').mockResolvedValue({ daily: [{ id: 1, status }], once: [] } as never)
  const signal = { task_id: 1, task_type: 1, task_name: '每日签到', type: AwardKind.COINS, num: 5 }
  taskFinished(signal, { timestamp })
  await wait(20)
  expect(open).toHaveBeenCalledTimes(times)
})

test('if the popup of an award fails, the next one still opens', async () => {
  const open = vi.spyOn(Popup, 'showSystemAwardPopup').mockReset().mockRejectedValueOnce(new Error())
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  for (let times = 0; times < 2; times++) awardGiven({ title: '充值金豆', award: [] })
  await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(2))
})
