import { reaction } from 'mobx'
import { ReportEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import { doors, Popup } from '@/navigation/popup'
import { preload } from '@/navigation/preload'
import { KeFuManager } from '@/services/help/keFuManager'
import { LoginManager } from '@/services/login/loginManager'
import { ReportManager } from '@/services/main/reportManager'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { fetchPictures, picture } from '@/ui/picture'
import { useBackKey, useIsOnTop } from '@/ui/shell/useLayer'
import { useScreen } from '@/ui/useScreen'
import { AgreementComp } from './AgreementComp'
import styles from './LoginPage.module.css'
import { OneKeyPage } from './OneKeyPage'
import { WxLoginBtn } from './WxLoginBtn'

// Loads the pictures as soon as the code of the page runs, so that they are there when it opens.
fetchPictures('login/login_bg', 'login/loginIcon')

class LoginPageState {
  #stopWatching = () => {}

  constructor(private readonly isOnTop: () => boolean) {}

  start(): void {
    ReportManager.report(ReportEnum.REG_PAGE)
    if (!SystemConfig.isAuditMode) void LoginManager.initLogin()
    preload('PHONE_LOGIN', doors.agreementBS, doors.agreement, 'FILLINFO', doors.datePicker, 'ROOT')
    this.#stopWatching = reaction(this.isOnTop, (isOnTop) => isOnTop && void LoginManager.initLogin())
  }

  dispose(): void {
    this.#stopWatching()
    LoginManager.leaveLogin()
  }
}

const OwnControls = observer(function OwnControls() {
  return (
    <>
      <div className={styles.phone}>
        <LGBtn width={251} onTap={LoginManager.toPhoneLogin}>
          手机登录注册
        </LGBtn>
      </div>
      {!SystemConfig.isAuditMode && (
        <div className={styles.others}>
          <span className={styles.label}>其他登录方式</span>
          <WxLoginBtn />
        </div>
      )}
      {!SystemConfig.isAuditMode && (
        <button
          type="button"
          className={styles.service}
          aria-label="在线客服"
          onClick={KeFuManager.startChat}
        >
          <Icon name="headset" size={24} />
        </button>
      )}
      <div className={styles.agreement}>
        <AgreementComp type={1} linkColor="#fff" />
      </div>
    </>
  )
})

/** Where a visitor signs in or signs up. */
export default observer(function LoginPage() {
  const isOnTop = useIsOnTop()
  useScreen(() => new LoginPageState(isOnTop))
  useBackKey(() => {
    if (!LoginManager.canOnekeyLogin) return Popup.programRollback()
    LoginManager.destroySYLoginAuth()
    return true
  })
  return (
    <div className={styles.page} style={{ backgroundImage: `url(${picture('login/login_bg')})` }}>
      <img
        className={cx(styles.logo, LoginManager.canOnekeyLogin && styles.overNumber)}
        src={picture('login/loginIcon')}
        alt="Kivora"
      />
      {LoginManager.canOnekeyLogin ? <OneKeyPage /> : <OwnControls />}
    </div>
  )
})
