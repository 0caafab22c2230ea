import { SystemConfig } from '@/core/systemConfig'
import { oneKeyLogin } from '@/platform/oneKeyLogin'
import { KeFuManager } from '@/services/help/keFuManager'
import { LoginManager } from '@/services/login/loginManager'
import { observer } from '@/ui/observer'
import { useRunning } from '@/ui/useRunning'
import { AgreementLink } from '@/ui/AgreementLink'
import styles from './OneKeyPage.module.css'
import { Tick } from '@/ui/Tick'
import { WxLoginBtn } from './WxLoginBtn'

/** The page of the simulated carrier: it offers a login with the number of this phone. */
export const OneKeyPage = observer(function OneKeyPage() {
  const [signIn] = useRunning(LoginManager.startSYLogin)
  return (
    <div className={styles.page}>
      <p className={styles.number}>{oneKeyLogin.number}</p>
      <div className={styles.agreement}>
        <Tick
          isOn={LoginManager.oneKeyPrivacyChecked}
          onChange={(isOn) => (LoginManager.oneKeyPrivacyChecked = isOn)}
        >
          我已同意
        </Tick>
        <AgreementLink id={5} title="用户协议" color="#fff">
          用户协议
        </AgreementLink>
        、
        <AgreementLink id={2} title="隐私协议" color="#fff">
          隐私协议
        </AgreementLink>
      </div>
      <button type="button" className={styles.login} onClick={() => signIn()}>
        一键登录
      </button>
      <button type="button" className={styles.other} onClick={() => void LoginManager.toPhoneLogin()}>
        其他手机登录
      </button>
      {!SystemConfig.isAuditMode && (
        <>
          <button type="button" className={styles.service} onClick={KeFuManager.startChat}>
            在线客服
          </button>
          <div className={styles.wechat}>
            <WxLoginBtn />
          </div>
        </>
      )}
    </div>
  )
})
