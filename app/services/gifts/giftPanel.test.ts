import type { GiftItem } from '@contract/records/gifts'
import { expect, test, vi } from 'vitest'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { UserIntimacyModel } from '../chat/peerModels'
import { Net } from '../net'
import { GiftManager } from './giftManager'
import { GiftPanel } from './giftPanel'

vi.mock('@/platform/audioPlayer', () => ({ AudioPlayer: vi.fn() }))

const gift = (id: number, limit_intimacy = 0) => ({ id, limit_intimacy }) as GiftItem
const [rose, letter, ring] = [gift(1), gift(2, 5), gift(3, 30)]

test('a gift that proves to be unlocked is chosen, unless the user has tapped another one meanwhile', async () => {
  SystemConfig.isAuditMode = false
  const explain = vi.spyOn(Popup, 'showRapidWarmingBS').mockResolvedValue(undefined)
  GiftManager.giftList = [rose!, letter!, ring!]
  const answers: (() => void)[] = []
  vi.spyOn(Net, 'userIntimacy').mockImplementation(
    () =>
      new Promise((resolve) =>
        answers.push(() => resolve({ intimacy: 6, online: 1, is_try_chat: 1 } as never)),
      ),
  )
  const panel = new GiftPanel({ userId: 7, avatar: '' }, 'CHATDIALOG', () => {})
  const late = panel.choose(letter!)
  await panel.choose(rose!)
  answers[0]!()
  await late
  expect(panel.tab.selected).toBe(rose)

  UserIntimacyModel.set(7, 0)
  const chosen = panel.choose(letter!)
  answers[1]!()
  await chosen
  expect(panel.tab.selected).toBe(letter)

  const refused = panel.choose(ring!)
  answers[2]!()
  await refused
  expect(explain).toHaveBeenCalledOnce()
  expect(panel.tab.selected).toBe(letter)
})
