import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import { copy } from '@/services/copy'
import { isHidden, switchStealth } from '@/services/mine/stealth'
import { UserModel } from '@/services/mine/userModel'
import { cx } from '@/ui/cx'
import { FramedAvatar } from '@/ui/FramedAvatar'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { Switch } from '@/ui/Switch'
import styles from './MineHead.module.css'

const RED_NAME = 1

/** The top of the user's own tab. It shows the avatar that was chosen last, even if that is still under review. */
export const MineHead = observer(function MineHead() {
  const { userInfo } = UserModel
  const id = userInfo?.id ?? 0
  const avatar = userInfo?.original_avatar ?? ''
  return (
    <header className={styles.head}>
      <FramedAvatar
        avatar={avatar}
        avatarFrame={userInfo?.avatar_frame}
        size={64}
        onTap={() => void Navigator.push('IMAGE_VIEWER', { index: 0, urls: [avatar] })}
      />
      <div className={styles.person}>
        <h1 className={styles.nameLine}>
          <span className={cx(styles.name, userInfo?.select === RED_NAME && styles.red)}>
            {userInfo?.nickname ?? '未知昵称'}
          </span>
          {UserModel.isVP() && <img src={picture('vp/vp')} alt="VIP" />}
        </h1>
        <button
          type="button"
          className={styles.number}
          aria-label="复制ID"
          onClick={() => void copy(userInfo?.show_number ?? '', 'center')}
        >
          ID:{userInfo?.show_number}
          <Icon name="copy" size={14} />
        </button>
        {!SystemConfig.isAuditMode && (
          <div className={styles.stealth}>
            隐身状态
            <Switch name="隐身状态" isOn={isHidden()} onSwitch={switchStealth} />
          </div>
        )}
      </div>
      <div className={styles.entries}>
        <button type="button" onClick={() => void Navigator.push('PERSONAL_PAGE', id)}>
          <Icon name="eye" size={14} />
          主页预览
        </button>
        <button type="button" onClick={() => void Navigator.push('EDITPROFILE')}>
          <Icon name="edit" size={14} />
          编辑资料
        </button>
      </div>
    </header>
  )
})
