import { expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { awardGiven } from './tasks'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))

test('an envelope opens after the message that came before it', async () => {
  const open = vi.spyOn(Popup, 'showSystemAwardPopup').mockResolvedValue(undefined)
  Toast.current = { id: 1, text: '充值成功', type: 'center' }
  awardGiven({ title: '充值金豆', award: [] })
  await wait(20)
  expect(open).not.toHaveBeenCalled()
  Toast.current = null
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce())
})
