import type { DramaItem } from '@contract/records/drama'
import type { UserAccountOther } from '@contract/records/user'
import { beforeEach, expect, test, vi } from 'vitest'
import { formatDateTime } from '@/core/time'
import { UserModel } from '../mine/userModel'
import { DramaManager } from './dramaManager'
import { DramaNotifier } from './dramaNotifier'
import { DramaPlayer } from './dramaPlayer'
import { episodeRanges } from './episodeRanges'

const server = vi.hoisted(() => ({ drama: vi.fn(), dramaHistory: vi.fn(), dramaReport: vi.fn() }))
const offer = vi.hoisted(() => vi.fn())
vi.mock('../net', () => ({ Net: server }))
vi.mock('../call/callManager', () => ({ CallManager: {} }))
vi.mock('@/navigation/popup', () => ({ Popup: { showVPRequiredBS: offer } }))

const drama = (id: number) => ({ id, code: `d${id}`, limit_num: 10, num: 12 }) as DramaItem
const page = (from: number, to: number) => ({
  list: Array.from({ length: to - from + 1 }, (_, place) => drama(from + place)),
})
const shownIds = () => DramaNotifier.dramas.map(({ id }) => id)
const become = (isMember: boolean) => {
  const vp_expire = isMember ? formatDateTime(new Date(Date.now() + 60_000)) : ''
  UserModel.userAccountOther = { vp_expire } as UserAccountOther
}

beforeEach(() => {
  vi.resetAllMocks()
  offer.mockResolvedValue(undefined)
  DramaManager.reset()
  DramaNotifier.reset()
  become(false)
})

test.each([
  [0, []],
  [25, ['1-25']],
  [50, ['1-25', '26-50']],
  [60, ['1-25', '26-50', '51-60']],
])('%i episodes are listed in the ranges %j', (count, titles) => {
  expect(episodeRanges(count).map((range) => range.join('-'))).toEqual(titles)
})

test('the next page loads in time, and a drama from the history hides another one only for a while', async () => {
  server.drama.mockResolvedValueOnce(page(1, 10)).mockResolvedValueOnce(page(11, 14))
  DramaNotifier.replaceDrama(drama(90)) // the list is still empty
  expect(shownIds()).toEqual([90])
  await DramaManager.list.refresh()
  expect(shownIds()).toEqual([90, 2, 3, 4, 5, 6, 7, 8, 9, 10])
  DramaNotifier.curPage = 7
  expect([shownIds()[0], server.drama.mock.calls.length]).toEqual([1, 1])

  DramaNotifier.curPage = 8
  DramaNotifier.replaceDrama(drama(91))
  DramaNotifier.replaceDrama(drama(3))
  await vi.waitFor(() => expect(shownIds()).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 3, 10, 11, 12, 13, 14]))
  DramaNotifier.curPage = 9
  expect(shownIds()).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14])

  DramaNotifier.replaceDrama(drama(92))
  server.drama.mockRejectedValueOnce(new Error('no answer')).mockResolvedValueOnce(page(1, 10))
  await DramaNotifier.refresh()
  expect(shownIds()).toContain(92)
  await DramaNotifier.refresh()
  expect(shownIds()).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10])
})

test('after the last free episode, the user is offered the membership, and then sees the next one', () => {
  DramaManager.setDramaLocalRecord(7, 10)
  const player = new DramaPlayer(drama(7))
  player.start()
  player.show(true)
  expect(offer).not.toHaveBeenCalled()
  player.finish()
  expect(server.dramaReport).toHaveBeenCalledWith({ short_player_id: 7, episodes: 10 })
  expect([offer.mock.calls.length, player.episode]).toEqual([1, 10])

  become(true)
  expect(player.address).toMatch(/d7\/11\.mp4$/)
  expect(DramaManager.getDramaLocalRecord(7).curEpisode).toBe(11)
  player.nextEpisode()
  player.finish()
  expect([player.episode, player.round]).toEqual([12, 3]) // the last episode is repeated
  player.dispose()
})

test.each([
  ['is free', 3, 4],
  ['is for members', 10, 10],
])(
  'an episode that ends while the membership is offered does not change the choice, if the next %s',
  (_, current, next) => {
    DramaManager.setDramaLocalRecord(7, current)
    offer.mockReturnValue(new Promise(() => {}))
    const player = new DramaPlayer(drama(7))
    player.start()
    player.play(12)
    player.finish()
    expect([offer.mock.calls.length, player.episode]).toEqual([1, next])
    become(true)
    expect(player.episode).toBe(12)
    player.dispose()
  },
)

test('two pages that show the same drama go on from the same episode', () => {
  DramaManager.setDramaLocalRecord(7, 2)
  const [covered, latest] = [new DramaPlayer(drama(7)), new DramaPlayer(drama(7))]
  latest.play(8)
  covered.finish()
  expect([covered.episode, latest.episode]).toEqual([9, 9])
})

test('a drama at an episode for members offers the membership only when it is on the screen', () => {
  DramaManager.setDramaLocalRecord(7, 11)
  const player = new DramaPlayer(drama(7))
  player.start()
  player.show(false)
  expect([offer.mock.calls.length, player.isOpen(11)]).toEqual([0, false])
  player.show(true)
  player.show(false)
  become(true)
  expect([offer.mock.calls.length, player.round]).toEqual([1, 0]) // off the screen, no episode starts
  player.dispose()
})
