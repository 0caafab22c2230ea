import { OFF, ON, PASSED } from '@contract/codes'
import type { EditUserSystemProfileReq, UserInfo } from '@contract/records/user'
import { Toast } from '@/navigation/toast'
import { Net } from '../net'
import { surely } from '../surely'
import { tellFailure } from '../tellFailure'
import { UserModel } from '../mine/userModel'

type Key = keyof EditUserSystemProfileReq

interface Setting {
  key: Key
  /** The switch is the opposite of the field: it hides something, while the field says whether others may see it. */
  hides?: boolean
}

/** The switches of the account that the user finds in the settings. */
export const settings = {
  matching: { key: 'open_rob_chat' },
  charging: { key: 'open_cge' },
  speedMatch: { key: 'open_appo' },
  hidesGifts: { key: 'open_recv_gift_show', hides: true },
  hidesCharm: { key: 'open_hide_level', hides: true },
  recommendation: { key: 'open_system_accost' },
  dailyWiring: { key: 'open_daily_wiring' },
} satisfies Record<string, Setting>

export type SettingName = keyof typeof settings

export function isOn(name: SettingName, user: UserInfo | null = UserModel.userInfo): boolean {
  const { key, hides = false }: Setting = settings[name]
  return (user?.[key] === ON) !== hides
}

/** Changes one switch or price of the account. The app shows the change when the server has accepted it. */
export async function changeSetting(key: Key, value: number): Promise<void> {
  try {
    await surely(
      () => Net.setUserProfile({ [key]: value }),
      async () => (await Net.getUserInfo())[key] === value,
    )
    UserModel.change({ [key]: value })
  } catch (error) {
    tellFailure(error)
  }
}

export async function switchSetting(name: SettingName, isWished: boolean): Promise<void> {
  // Before the name check, charging cannot be switched off either: the server would refuse to switch it on again.
  if (name === 'charging' && UserModel.userInfo?.real_name_auth !== PASSED)
    return Toast.show('暂无开启收费的权限')
  const { key, hides = false }: Setting = settings[name]
  await changeSetting(key, isWished !== hides ? ON : OFF)
}
