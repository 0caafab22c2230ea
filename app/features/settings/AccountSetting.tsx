/*
 * Lists links to further account pages, of which the one for inviters depends on the user's level
 * in `SystemConfig`.
 */
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { observer } from '@/ui/observer'
import { LinkRow, Rows } from './Rows'
import { SettingsPage } from './SettingsPage'

/** Links to the statistics for agents, the prices, and the deletion of the account. */
export default observer(function AccountSetting({ close }: PageProps) {
  // Only a level of exactly 0 hides the inviter row. The comparison is strict, so 1 shows it, and
  // so would a level that is undefined.
  return (
    <SettingsPage title="账号设置" onBack={() => close()}>
      <Rows>
        {SystemConfig.getSuperInviteLevel !== 0 && (
          <LinkRow title="超级邀请人数据中心" onTap={() => void Navigator.push('SUPER_INVITE')} />
        )}
        <LinkRow title="收费设置" onTap={() => void Navigator.push('CHARGE_SETTING')} />
        <LinkRow title="注销账号" onTap={() => void Navigator.push('ACCOUNT_LOGOUT')} />
      </Rows>
    </SettingsPage>
  )
})
