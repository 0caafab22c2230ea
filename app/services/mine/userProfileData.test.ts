import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { SystemConfigRsp } from '@contract/records/config'
import type { UserMediaItem } from '@contract/records/media'
import { expect, test } from 'vitest'
import { Global } from '@/core/global'
import { SystemConfig } from '@/core/systemConfig'
import { type OwnProfile, UserProfileData } from './userProfileData'

const empty = { height: 0, work: 0, weight: 0, emotional_state: 0, live: 0, income: 0, education: 0 }
const full = { height: 30, work: 1, weight: 20, emotional_state: 1, live: 1, income: 1, education: 1 }
const texts = { intro: '你好', tag: '1,2' }
const items = (...states: number[]) => states.map((status) => ({ status }) as UserMediaItem)

test.each([
  ['a profile with only the default avatar is 10% complete', 'default', '', empty, null, 10],
  ['a profile with all texts but no media is 65% complete', 'own', '杭州', { ...full, ...texts }, null, 65],
  [
    'a profile with all texts, a voice and six pictures is 100% complete',
    'own',
    '杭州',
    { ...full, ...texts },
    [items(PASSED), items(PASSED, PASSED, PASSED, PASSED, PASSED, PASSED)],
    100,
  ],
  [
    'a voice under review and a refused picture do not count',
    'default',
    '',
    empty,
    [items(REVIEWING, PASSED), items(REFUSED, PASSED)],
    15,
  ],
])('%s', (_, original_avatar, city, profile, media, percent) => {
  SystemConfig.server = { default_avatar: 'default' } as SystemConfigRsp
  Global.profile.userInfo = { original_avatar, city } as typeof Global.profile.userInfo
  UserProfileData.profile.take(profile as unknown as OwnProfile)
  UserProfileData.media.clear()
  if (media)
    UserProfileData.media.take({ voice: media[0], picture: media[1], home_video: [], cover_video: [] })
  expect(UserProfileData.getCompletionNumber()).toBe(percent)
})
