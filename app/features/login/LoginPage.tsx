import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useContext, useEffect } from 'react'
import { ReportEnum } from '@/core/enums'
import { SystemConfig } from '@/core/systemConfig'
import { layers } from '@/navigation/layers'
import { doors, Popup } from '@/navigation/popup'
import { preload } from '@/navigation/preload'
import { LoginManager } from '@/services/login/loginManager'
import { ReportManager } from '@/services/reportManager'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { fetchPictures, picture } from '@/ui/picture'
import { LayerContext, useBackKey } from '@/ui/shell/useLayer'
import { AgreementComp } from './AgreementComp'
import styles from './LoginPage.module.css'
import { OneKeyPage } from './OneKeyPage'

// They come with the code of the page, so that it opens complete.
fetchPictures('login/login_bg', 'login/loginIcon')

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
          <button type="button" className={styles.wechat} onClick={() => void LoginManager.toWxLogin()}>
            <Icon name="wechat" size={28} label="微信登录" />
          </button>
        </div>
      )}
      <div className={styles.agreement}>
        <AgreementComp type={1} linkColor="#fff" />
      </div>
    </>
  )
})

/** Where a visitor signs in or signs up. */
export default observer(function LoginPage() {
  const layer = useContext(LayerContext)
  useEffect(() => {
    ReportManager.report(ReportEnum.REG_PAGE)
    if (!SystemConfig.isAuditMode) LoginManager.initLogin()
    preload('PHONE_LOGIN', doors.agreementBS, doors.agreement, 'FILLINFO', doors.datePicker, 'ROOT')
    const stop = reaction(
      () => layers.topPage === layer,
      (isOnTop) => isOnTop && void LoginManager.resumeLogin(),
    )
    return () => {
      stop()
      LoginManager.leaveLogin()
    }
  }, [layer])
  useBackKey(() => {
    if (!LoginManager.canOnekeyLogin) return Popup.programRollback()
    LoginManager.destroySYLoginAuth()
    return true
  })
  return (
    <div className={styles.page} style={{ backgroundImage: `url(${picture('login/login_bg')})` }}>
      <img className={styles.logo} src={picture('login/loginIcon')} alt="Kivora" />
      {LoginManager.canOnekeyLogin ? <OneKeyPage /> : <OwnControls />}
    </div>
  )
})
