/*
 * Draws the action buttons of a personal page from the user record and hands each tap to a
 * service. Greeting state comes from `Accost`, follow state from the record itself, and both
 * choose the icon and text of their button. In audit mode only the greet or message button
 * remains; calling and following are left out.
 */
import type { ToUserInfo } from '@contract/records/otherUser'
import { ReportEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import { startCall } from '@/services/call/startCall'
import { Accost } from '@/services/chat/accost'
import { toggleFollow } from '@/services/relations/relations'
import { PersonalUserInfoData } from '@/services/personal/personalUserInfoData'
import { ReportManager } from '@/services/main/reportManager'
import { tellFailure } from '@/services/tellFailure'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { useIsOnTop } from '@/ui/shell/useLayer'
import { useRunning } from '@/ui/useRunning'
import styles from './PersonalPageBottom.module.css'

const FOLLOWED = 1

/** The buttons to greet, message, call and follow the person. */
export const PersonalPageBottom = observer(function PersonalPageBottom({ user }: { user: ToUserInfo }) {
  const { id, avatar, nickname, sex, group_flg, vidp, voip } = user
  const peer = { userId: id, avatar, nickname, sex, groupFlg: group_flg }
  const isOnTop = useIsOnTop()
  const isGreeted = Accost.isGreeted(peer)
  const isFollowed = user.follow === FOLLOWED
  // The report goes out before the call is tried, so a tap counts even if no call comes about. The
  // result of `startCall` is returned so that the button receives it.
  const call = () => {
    ReportManager.report(ReportEnum.PERSONAL_PAGE_CALL)
    return startCall({
      userId: id,
      avatar,
      groupFlg: group_flg,
      vidp,
      voip,
      // Hands a corrected price to `PersonalUserInfoData`, the store from which
      // `PersonalPageState.user` reads this person.
      correct: (price) => PersonalUserInfoData.change(id, price),
    })
  }
  // `isFollowed` is the state before the tap, which tells `toggleFollow` the direction. A failure
  // is told to the user here instead of reaching `useRunning` as a rejection.
  const [follow] = useRunning(() => toggleFollow(id, avatar, isFollowed).catch(tellFailure))
  return (
    <>
      <div className={styles.reach}>
        <LGBtn height={40} titleSize={16} onTap={() => Accost.onTapAccost(peer, 'PERSONAL_PAGE', isOnTop)}>
          <Icon name={isGreeted ? 'message' : 'greet'} size={18} />
          {isGreeted ? '私信' : '搭讪'}
        </LGBtn>
      </div>
      {!SystemConfig.isAuditMode && (
        <>
          <div className={styles.reach}>
            <LGBtn height={40} titleSize={16} outlined onTap={call}>
              <Icon name="call" size={18} />
              通话
            </LGBtn>
          </div>
          <button type="button" className={styles.follow} onClick={() => follow()}>
            <Icon name={isFollowed ? 'followed' : 'follow'} size={22} />
            {isFollowed ? '已关注' : '加关注'}
          </button>
        </>
      )}
    </>
  )
})
