import { PASSED } from '@contract/codes'
import { reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { ServerRefusal } from '@/core/net/failures'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { PopupManager } from '../main/popupManager'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'

/** The address of a recorded video that the server has not accepted yet. */
let recorded: string | undefined
/** Whether the popup that asks for the video is open, or waits until it can open. */
let isQueued = false

atLogout(() => {
  recorded = undefined
  isQueued = false
})

async function record(): Promise<string | undefined> {
  const rules = await Net.getRealFollowRule()
  return (await Popup.showFollowRuleVideoSureDialog(rules, UserModel.isNeedFollowRuleVideo)) ?? undefined
}

/** Asks the user for a video with a promise to follow the rules, and sends it to the server. */
export async function confirmRules(): Promise<void> {
  if (UserModel.hasFollowRuleAuth) return
  try {
    const video = (recorded ??= await record())
    if (!video) return
    await surely(
      () => Net.readFollowRule({ person_pic: video }),
      async () => (await Net.getUserInfo()).follow_rule_video === 1,
    )
    recorded = undefined
    UserModel.change({ follow_rule_video: 1 })
  } catch (error) {
    if (error instanceof ServerRefusal) recorded = undefined
    tellFailure(error)
  }
}

/** Whether the server demands the promise to follow the rules, which only users who have passed both checks give. */
const isDue = () => {
  const { real_name_auth, real_person_auth } = UserModel.userInfo ?? {}
  const { hasFollowRuleAuth, isNeedFollowRuleVideo } = UserModel
  return (
    real_name_auth === PASSED && real_person_auth === PASSED && !hasFollowRuleAuth && isNeedFollowRuleVideo
  )
}

function queue(): void {
  if (isQueued) return
  isQueued = true
  PopupManager.tryToPopup(() => confirmRules().finally(() => (isQueued = false)))
}

/**
 * Each time the main frame comes to the top, asks for the promise to follow the rules, if the server demands it.
 * Returns a function that ends this.
 */
export const watchRuleVideo = (): (() => void) =>
  reaction(
    () => Navigator.isOnRoot && isDue(),
    (isAsked) => isAsked && queue(),
    { fireImmediately: true },
  )
