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
  ['the message that came before it', showMessage],
  ['a call', openPage('CALL_MAIN_PAGE')],
  ['a recording', openPage('CAMERA')],
])('an envelope opens after %s', async (_, begin) => {
  const open = vi.spyOn(Popup, 'showSystemAwardPopup').mockReset().mockResolvedValue(undefined)
  const end = begin()
  awardGiven({ title: '充值金豆', award: [] })
  await wait(20)
  expect(open).not.toHaveBeenCalled()
  end()
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce())
})

test.each([
  ['is open again, since the day is over', OPEN, 0],
  ['can be claimed', DONE, 1],
  ['was claimed in the list', CLAIMED, 0],
])('the envelope of a task that %s', async (_, status, times) => {
  const open = vi.spyOn(Popup, 'showTaskFinishPopup').mockReset().mockResolvedValue(undefined)
  vi.spyOn(Net, 'taskList').mockResolvedValue({ daily: [{ id: 1, status }], once: [] } as never)
  taskFinished({ task_id: 1, task_type: 1, task_name: '每日签到', type: 1, num: 5 })
  await wait(20)
  expect(open).toHaveBeenCalledTimes(times)
})

test('an award that could not be shown does not hold up the next', async () => {
  const open = vi.spyOn(Popup, 'showSystemAwardPopup').mockReset().mockRejectedValueOnce(new Error())
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  for (let times = 0; times < 2; times++) awardGiven({ title: '充值金豆', award: [] })
  await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(2))
})
