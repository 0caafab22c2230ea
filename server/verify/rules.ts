import { Changed } from '@contract/codes'
import { UploadKind } from '@contract/storage'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import type { World } from '../world'
import { requirePassed } from './checks'

const YES = 1
const NO = 0

/** The text that the user reads aloud to the camera. */
export const PROMISE =
  '我是Kivora用户，我承诺：遵守平台规则，文明聊天，不发布违规内容，不诱导他人私下转账，不泄露他人隐私。如有违反，愿意接受平台处理。'

/** Why the last video was refused. */
const reasons = new WeakMap<Account, string>()

export const reasonOf = (user: Account): string => reasons.get(user) ?? ''

/** Tells the app whether the user has to record the promise. */
function tell(world: World, user: Account): void {
  const { follow_rule_video: follow_role_video, need_follow_rule_video } = user
  world.signal(user.id, 'user_change_signal', {
    type: Changed.PROFILE,
    data: { follow_role_video, need_follow_rule_video },
  })
}

export function askForPromise(world: World, user: Account): void {
  Object.assign(user, { need_follow_rule_video: YES, follow_rule_video: NO })
  tell(world, user)
}

/** Accepts the recorded promise immediately. Only reviewers can see the video, and they may ask for a new one. */
export function takePromise(world: World, user: Account, video: string): void {
  if (user.follow_rule_video === YES) return // a repeat, whose first reply was lost
  requirePassed(user, 'person', 'name')
  if (!world.uploads.isFrom(user.id, video, UploadKind.OWN_MEDIA, 'video'))
    throw new Refusal(400, '请重新录制视频')
  world.uploads.hide(video)
  user.follow_rule_video = YES
  world.reviews.add({
    kind: '平台规则',
    user,
    files: [video],
    usualReason: '没有完整朗读承诺内容',
    decide(isApproved, reason) {
      reasons.set(user, reason)
      if (!isApproved) askForPromise(world, user)
    },
  })
}
