import { ON, PASSED } from '@contract/codes'
import { reaction } from 'mobx'
import { useEffect } from 'react'
import { Navigator } from '@/navigation/navigator'
import { isOnWallTab } from '@/services/main/mainTabs'
import { CallWaiting } from '@/services/match/wall/callWaiting'
import { UserModel } from '@/services/mine/userModel'
import { UserStatusManager } from '@/services/mine/userStatusManager'
import { tellFailure } from '@/services/tellFailure'
import { AuthenticationData } from '@/services/verify/authenticationData'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { WaterRipple } from '@/ui/WaterRipple'
import styles from './AppoWait.module.css'
import { Blocked } from './Blocked'
import { NotOpen } from './NotOpen'
import { RecordsButton } from './RecordsButton'

const verify = () => void Navigator.push('AUTHENTICATION')

/** The button with which a woman starts or ends the wait for calls, and how many calls she has had recently. */
const Panel = observer(function Panel() {
  const { isWaitOpen, startWaitHeart, stopHeart } = CallWaiting
  const { userInfo, userAccountOther } = UserModel
  const flip = async () => {
    await (isWaitOpen ? stopHeart() : startWaitHeart())
    return CallWaiting.isWaitOpen !== isWaitOpen
  }
  return (
    <div className={styles.panel}>
      <div className={styles.band}>
        <div className={styles.rings}>{isWaitOpen && <WaterRipple />}</div>
        {userInfo?.original_avatar && (
          <span className={styles.avatar}>
            <KivImg url={userInfo.original_avatar} width={116} height={116} radius={58} />
          </span>
        )}
      </div>
      <dl className={styles.calls}>
        <div>
          <dt>收到通话</dt>
          <dd>{userAccountOther?.recv_video ?? 0}</dd>
        </div>
        <div>
          <dt>接听通话</dt>
          <dd>{userAccountOther?.answer_video ?? 0}</dd>
        </div>
      </dl>
      <div className={styles.action}>
        <LGBtn width={281} outlined={isWaitOpen} onTap={flip}>
          {isWaitOpen ? '停止等待' : '开启等待'}
        </LGBtn>
        <RecordsButton />
      </div>
      <section className={styles.tips}>
        <h2>温馨提示</h2>
        <p>以上为最近两天的通话</p>
        <p>开启后您会优先收到视频电话</p>
        <p>每次通话后系统会自动断开等待,请重新开启</p>
        <p>真实优质的速配视频可以获得更多用户的视频点击哦</p>
        <p>
          常更新速配视频认证能获得更多推送
          <button type="button" onClick={verify}>
            {'更换速配视频>>>'}
          </button>
        </p>
      </section>
    </div>
  )
})

/** Where women wait for calls, once their video has been approved. */
export const AppoWait = observer(function AppoWait() {
  useEffect(
    () =>
      reaction(
        isOnWallTab,
        (isInSight) => {
          if (!isInSight) return
          AuthenticationData.look()
          UserStatusManager.getOtherAccountInfo()
        },
        { fireImmediately: true },
      ),
    [],
  )
  const { value: checks, hasFailed } = AuthenticationData
  if (!checks) return <LoadingPage onRetry={hasFailed ? AuthenticationData.look : undefined} />
  if (checks.cover_video.last_status !== PASSED)
    return (
      <Blocked
        text="暂未认证速配视频"
        action="去认证"
        onAction={verify}
        hint="如已认证通过,请"
        onRetry={() => AuthenticationData.ask().catch(tellFailure)}
      />
    )
  if (UserModel.userInfo?.open_appo !== ON) return <NotOpen />
  return <Panel />
})
