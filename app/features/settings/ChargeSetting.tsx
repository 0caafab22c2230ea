import { SystemConfig } from '@/core/systemConfig'
import type { PageProps } from '@/navigation/routeTable'
import { UserModel } from '@/services/mine/userModel'
import { setSpeedMatchPrice } from '@/services/settings/speedMatchPrice'
import { observer } from '@/ui/observer'
import { LinkRow, Rows } from './Rows'
import { SettingsPage } from './SettingsPage'
import { SettingSwitch } from './SettingSwitch'

/**
 * Lets users choose whether their own prices apply, whether they take calls from the wall of videos (speed matches),
 * and what these calls cost.
 */
export default observer(function ChargeSetting({ close }: PageProps) {
  return (
    <SettingsPage title="收费设置" onBack={() => close()}>
      <Rows>
        <SettingSwitch name="charging" title="收费开启" />
        <SettingSwitch name="speedMatch" title="速配开启" />
        <LinkRow title={`速配${SystemConfig.GJ}设置`} onTap={setSpeedMatchPrice}>
          {UserModel.userInfo?.appovidp}金豆/分钟
        </LinkRow>
      </Rows>
    </SettingsPage>
  )
})
