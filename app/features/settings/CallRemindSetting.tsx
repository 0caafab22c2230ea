/*
 * Offers a link to the system's notification settings above a fixed guide, since the switch itself
 * is outside the app.
 */
import type { PageProps } from '@/navigation/routeTable'
import { PermissionManager } from '@/services/permissionManager'
import styles from './CallRemindSetting.module.css'
import { LinkRow, Rows } from './Rows'
import { SettingsPage } from './SettingsPage'

/**
 * Each line is also its React key. The numbering starts again at 1 halfway, which works because
 * the full texts still differ.
 */
const guide = [
  '操作指南:',
  '1.点击上方箭头前往应用信息:',
  '2.点击"通知管理"',
  '3.开启"允许通知"',
  '4.华为手机打开"消息通知",关闭"静默通知"',
  '5.勾选"横幅通知"',
  '如果还是无法接收消息',
  '1.打开"手机管家"',
  '2.打开"应用启动管理"',
  '3.找到"Kivora"将允许通知按钮打开',
]

/** Explains how to allow notifications of messages and calls while the app is closed. */
export default function CallRemindSetting({ close }: PageProps) {
  return (
    <SettingsPage title="通知设置" onBack={() => close()}>
      <Rows>
        <LinkRow title="接受消息推送" onTap={() => PermissionManager.manage('notification')} />
      </Rows>
      <div className={styles.guide}>
        {guide.map((line) => (
          <p key={line}>{line}</p>
        ))}
      </div>
    </SettingsPage>
  )
}
