/*
 * Shows the settings menu as two groups of rows and a logout button, and keeps track of whether
 * notifications are allowed. Rows lead to other pages through Navigator, while the logout button
 * presents a popup. SysSettingState holds the one piece of changing state, mayNotify: start
 * subscribes to permission changes and asks for the present value, and dispose ends the
 * subscription. The component reads that flag, the audit mode and the user's data while it
 * renders, and so decides which optional rows appear.
 */
import { FEMALE } from '@contract/codes'
import { makeAutoObservable } from 'mobx'
import { SystemConfig } from '@/core/systemConfig'
import { Door } from '@/navigation/door'
import { Navigator } from '@/navigation/navigator'
import { present } from '@/navigation/present'
import type { PageProps } from '@/navigation/routeTable'
import { permissions } from '@/platform/permissions'
import { UserModel } from '@/services/mine/userModel'
import { PermissionManager } from '@/services/permissionManager'
import { observer } from '@/ui/observer'
import { useScreen } from '@/ui/useScreen'
import { LinkRow, Rows } from './Rows'
import { SettingsPage } from './SettingsPage'
import { SettingSwitch } from './SettingSwitch'
import styles from './SysSetting.module.css'

const logoutPopup = new Door(() => import('./LogoutPopup'))

class SysSettingState {
  /** Whether the device shows notifications. True until the device has answered. */
  mayNotify = true
  /**
   * Does nothing until start replaces it, so dispose can run even if start never did.
   */
  #stopListening = () => {}

  constructor() {
    // The component takes allowNotifications out of the object and passes it on as a bare
    // callback, which would lose its this without autoBind.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  start(): void {
    // Subscribes before the first check, so that a change that comes while the check is running
    // starts another check.
    this.#stopListening = permissions.onChange('notification', () => void this.checkSwitchValue())
    void this.checkSwitchValue()
  }

  dispose(): void {
    this.#stopListening()
  }

  async checkSwitchValue(): Promise<void> {
    this.mayNotify = await PermissionManager.check('notification')
  }

  /**
   * Reads the permission again after manage resolves and ignores what manage returned, so the row
   * disappears only if the check now says yes.
   */
  async allowNotifications(): Promise<void> {
    await PermissionManager.manage('notification')
    await this.checkSwitchValue()
  }
}

/** The main settings page, with links to the others. */
export default observer(function SysSetting({ close }: PageProps) {
  const { mayNotify, allowNotifications } = useScreen(() => new SysSettingState())
  const { isAuditMode } = SystemConfig
  const { invite_id, sex } = UserModel.userInfo ?? {}
  // Without a loaded user both fields are undefined, and the strict comparisons keep the row away.
  // With audit mode off and sex equal to FEMALE, an invite_id of 0 shows it and one of 37 does
  // not.
  const mayNameInviter = !isAuditMode && invite_id === 0 && sex === FEMALE
  return (
    <SettingsPage title="设置" onBack={() => close()}>
      <Rows>
        {mayNameInviter && (
          <LinkRow title="绑定邀请人" onTap={() => void Navigator.push('BIND_INVITE_CODE')} />
        )}
        <LinkRow title="账号设置" onTap={() => void Navigator.push('ACCOUNT_SETTING')} />
        <LinkRow title="隐私设置" onTap={() => void Navigator.push('PRIVACY_SETTING')} />
        <LinkRow title="消息通知" onTap={() => void Navigator.push('MSG_NOTIFY_SETTING')} />
        <LinkRow title="系统权限管理" onTap={() => void Navigator.push('SYSTEM_PERMISSION')} />
        {!mayNotify && (
          <LinkRow title="消息通知" onTap={allowNotifications}>
            未开启
          </LinkRow>
        )}
        {!isAuditMode && <SettingSwitch name="matching" title="开启音视频匹配" />}
        <LinkRow title="黑名单" onTap={() => void Navigator.push('BLACK_LIST')} />
      </Rows>
      <Rows>
        <LinkRow
          title="隐私协议"
          onTap={() => void Navigator.push('AGREEMENT_INFO', { id: 2, title: '隐私协议' })}
        />
        {!isAuditMode && (
          <LinkRow
            title="第三方信息共享清单"
            onTap={() => void Navigator.push('AGREEMENT_INFO', { id: 8, title: '第三方信息共享清单' })}
          />
        )}
        <LinkRow title="个人信息收集清单" onTap={() => void Navigator.push('ACQUISITION')} />
        <LinkRow title="用户服务协议" onTap={() => void Navigator.push('AGREEMENT_CENTER')} />
        {!isAuditMode && (
          <LinkRow title="通知设置" onTap={() => void Navigator.push('CALL_REMIND')}>
            <span className={styles.hint}>及时接收消息和来电提示</span>
          </LinkRow>
        )}
        <LinkRow title="关于我们" onTap={() => void Navigator.push('ABOUT_US')} />
      </Rows>
      <button type="button" className={styles.logout} onClick={() => void present(logoutPopup, {})}>
        退出当前账户
      </button>
    </SettingsPage>
  )
})
