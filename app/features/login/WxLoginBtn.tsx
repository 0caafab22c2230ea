import { LoginManager } from '@/services/login/loginManager'
import { Icon } from '@/ui/Icon'
import styles from './WxLoginBtn.module.css'

export const WxLoginBtn = () => (
  <button type="button" className={styles.button} onClick={() => void LoginManager.toWxLogin()}>
    <Icon name="wechat" size={28} label="微信登录" />
  </button>
)
