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

/** A recorded video that the server has not been told of yet. */
let recorded: string | undefined
/** The popup has its place in the queue. */
let isQueued = false

atLogout(() => {
  recorded = undefined
  isQueued = false
})

async function record(): Promise<string | undefined> {
  const rules = await Net.getRealFollowRule()
  return (await Popup.showFollowRuleVideoSureDialog(rules, UserModel.isNeedFollowRuleVideo)) ?? undefined
}

/** Has the user promise on camera to keep the rules. */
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

/** The server wants the promise of this user, who has passed both checks. */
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

/** Asks for it whenever the main frame comes to the top. Returns how to stop. */
export const watchRuleVideo = (): (() => void) =>
  reaction(
    () => Navigator.isOnRoot && isDue(),
    (isAsked) => isAsked && queue(),
    { fireImmediately: true },
  )
