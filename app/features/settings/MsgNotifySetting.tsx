/*
 * Binds two switches directly to fields of `Global.profile`; no server call is made here.
 */
import { Global } from '@/core/global'
import type { PageProps } from '@/navigation/routeTable'
import { observer } from '@/ui/observer'
import { Rows, SwitchRow } from './Rows'
import { SettingsPage } from './SettingsPage'

/** How this device announces new messages. */
export default observer(function MsgNotifySetting({ close }: PageProps) {
  const { profile } = Global
  // Comparing with false makes a field that was never set count as on. The handlers are async
  // because `SwitchRow` expects a promise, and the assignment is what moves the switch.
  return (
    <SettingsPage title="消息通知" onBack={() => close()}>
      <Rows>
        <SwitchRow
          title="接收新消息通知"
          explanation="关闭后app后将不再出现悬浮窗消息提醒"
          isOn={profile.topMsgTipPermit !== false}
          onSwitch={async (isOn) => (profile.topMsgTipPermit = isOn)}
        />
        <SwitchRow
          title="声音"
          explanation="关闭后，收到消息将没有声音提示"
          isOn={profile.msgVoicePermit !== false}
          onSwitch={async (isOn) => (profile.msgVoicePermit = isOn)}
        />
      </Rows>
    </SettingsPage>
  )
})
