import { expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { awardGiven } from './tasks'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))

const door = new Door<object>(async () => ({ default: () => null }))
function showCall(): () => void {
  const call = layers.add(door, {}, { look: 'page', name: 'CALL_MAIN_PAGE' })
  return () => layers.close(call)
}
function showMessage(): () => void {
  Toast.current = { id: 1, text: '充值成功', type: 'center' }
  return () => (Toast.current = null)
}

test.each([
  ['the message that came before it', showMessage],
  ['a call', showCall],
])('an envelope opens after %s', async (_, begin) => {
  const open = vi.spyOn(Popup, 'showSystemAwardPopup').mockReset().mockResolvedValue(undefined)
  const end = begin()
  awardGiven({ title: '充值金豆', award: [] })
  await wait(20)
  expect(open).not.toHaveBeenCalled()
  end()
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce())
})
