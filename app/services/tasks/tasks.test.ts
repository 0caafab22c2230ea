import { expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { Popup } from '@/navigation/popup'
import { GiftEffects } from '../gifts/giftEffects'
import { awardGiven } from './tasks'

vi.mock('../call/callManager', () => ({ CallManager: { call: null } }))

test('an envelope waits for the end of the gift that it would cover', async () => {
  const open = vi.spyOn(Popup, 'showSystemAwardPopup').mockResolvedValue(undefined)
  GiftEffects.play({ id: '1', peerId: 7, name: '玫瑰', ani: 'a', num: 1, url: 'u' })
  awardGiven({ title: '', award: [] })
  await wait()
  expect(open).not.toHaveBeenCalled()
  GiftEffects.effects.done()
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce())
})
