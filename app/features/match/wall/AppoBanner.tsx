import { PASSED } from '@contract/codes'
import type { BannerItem } from '@contract/records/config'
import { useEffect } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { untilLoaded } from '@/core/untilLoaded'
import { Popup } from '@/navigation/popup'
import { ServerJumpManager } from '@/services/main/serverJumpManager'
import { WallBanners } from '@/services/match/wall/wallBanners'
import { UserModel } from '@/services/mine/userModel'
import { Banners } from '@/ui/Banners'
import { observer } from '@/ui/observer'
import styles from './AppoBanner.module.css'

const PAGE = 1
const WEB = 2

function open({ jump_type, jump_uri }: BannerItem): void {
  const type = Number(jump_type)
  if (!jump_uri || (type !== PAGE && type !== WEB)) return
  const needsName = type === PAGE && jump_uri === 'FEMALE_GROW_UP'
  if (needsName && UserModel.userInfo?.real_name_auth !== PASSED)
    return void Popup.showRealNameAuthRequiredPopup(true)
  ServerJumpManager.openLink(type, jump_uri)
}

/** The banners above the wall of videos. */
export const AppoBanner = observer(function AppoBanner() {
  useEffect(() => void untilLoaded(WallBanners.get), [])
  const banners = (WallBanners.value ?? []).filter(
    ({ jump_uri }) => !SystemConfig.isAuditMode || jump_uri !== 'user_need_know',
  )
  return (
    <div className={styles.strip}>
      <Banners banners={banners} onTap={open} />
    </div>
  )
})
