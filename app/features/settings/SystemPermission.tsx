/*
 * Lists the device permissions with the reason for each, and lets the user act on them. A tap on
 * location, camera or microphone goes to PermissionManager.manage with the row's kind. The album
 * and floating window rows ask for nothing: they open a notice saying that no permission is
 * needed, and the latter is left out in audit mode.
 */
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { PermissionManager } from '@/services/permissionManager'
import { observer } from '@/ui/observer'
import { LinkRow, Rows } from './Rows'
import { SettingsPage } from './SettingsPage'

/**
 * The array order is the order on the screen, and as const keeps each kind a literal type instead
 * of a plain string. kind also serves as the React key, so it must be unique.
 */
const device = [
  {
    kind: 'location',
    icon: 'location',
    title: '位置',
    explanation: '用于发布动态时附带位置,我们需要访问您的位置权限',
  },
  {
    kind: 'camera',
    icon: 'camera',
    title: '相机',
    explanation: '更换头像、认证以及聊天发送图片需要访问您的相机权限',
  },
  {
    kind: 'microphone',
    icon: 'microphone',
    title: '麦克风',
    explanation: '聊天发送语音、录制个性签名需要访问您的麦克风权限',
  },
] as const

/** What the app may do on this device, and why. */
export default observer(function SystemPermission({ close }: PageProps) {
  return (
    <SettingsPage title="系统权限管理" onBack={() => close()}>
      <Rows>
        {device.map(({ kind, ...row }) => (
          <LinkRow key={kind} {...row} onTap={() => PermissionManager.manage(kind)} />
        ))}
        <LinkRow
          icon="image"
          title="相册"
          explanation="聊天发送图片、上传动态、修改头像以及进行认证时需要访问您的相册"
          onTap={() => void Popup.showCommonNoticePopup('相册', '浏览器只交出您亲自选择的照片,无需开启权限')}
        />
        {!SystemConfig.isAuditMode && (
          <LinkRow
            icon="minimize"
            title="悬浮窗"
            explanation="最小化视频、语音通话等功能。"
            onTap={() => void Popup.showCommonNoticePopup('悬浮窗', '小窗口显示在应用内,无需开启权限')}
          />
        )}
      </Rows>
    </SettingsPage>
  )
})
