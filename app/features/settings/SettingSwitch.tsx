/*
 * Connects a switch row to a named setting: `isOn` supplies the position, and a tap sends the
 * wished value to `switchSetting`.
 */
import { isOn, type SettingName, switchSetting } from '@/services/settings/ownSettings'
import { observer } from '@/ui/observer'
import { SwitchRow } from './Rows'

interface Props {
  name: SettingName
  title: string
  explanation?: string
}

/** A switch that the server stores for the account. */
export const SettingSwitch = observer(function SettingSwitch({ name, ...titled }: Props) {
  return <SwitchRow {...titled} isOn={isOn(name)} onSwitch={(isWished) => switchSetting(name, isWished)} />
})
