/*
 * Groups four switches for the account, each tied by `name` to a setting that `SettingSwitch`
 * reads and changes. The page keeps no values of its own, so adding a setting takes a valid
 * `SettingName` and its texts.
 */
import { SystemConfig } from '@/core/systemConfig'
import type { PageProps } from '@/navigation/routeTable'
import { observer } from '@/ui/observer'
import { Rows } from './Rows'
import { SettingsPage } from './SettingsPage'
import { SettingSwitch } from './SettingSwitch'

/** What others see of the user, and whether the server suggests people to the user. */
export default observer(function PrivacySetting({ close }: PageProps) {
  // In audit mode the whole group is left out, not just disabled, and the page consists of the
  // title bar and an empty body.
  return (
    <SettingsPage title="隐私设置" onBack={() => close()}>
      {!SystemConfig.isAuditMode && (
        <Rows>
          <SettingSwitch
            name="hidesGifts"
            title="隐藏自己收到的礼物"
            explanation="打开后其它用户将看不到你收到的礼物"
          />
          <SettingSwitch
            name="hidesCharm"
            title="隐藏自己的魅力值"
            explanation="打开后其它用户将看不到你的魅力值"
          />
          <SettingSwitch
            name="recommendation"
            title="丘比特推荐"
            explanation="开启后,Kivora将用大数据为您匹配倾诉用户,匹配成功由认证方发消息给未认证方确认缘分,未认证方回复代表同意缘分,私聊由未认证方支付金豆"
          />
          <SettingSwitch
            name="dailyWiring"
            title="今日牵线"
            explanation="开启后, 每日可收到一次Kivora大数据匹配的倾诉女生"
          />
        </Rows>
      )}
    </SettingsPage>
  )
})
