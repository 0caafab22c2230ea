import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from './Card'
import styles from './PermissionHelp.module.css'

/** The address bar with its lock, as the user finds it in the browser. */
const AddressBar = () => (
  <div className={styles.address}>
    <svg className={styles.lock} viewBox="0 0 14 14" fill="none" stroke="currentColor" strokeWidth="1.6">
      <rect x="2" y="6" width="10" height="7" rx="1.5" fill="currentColor" />
      <path d="M4.2 6V4a2.8 2.8 0 0 1 5.6 0v2" />
    </svg>
    {location.host}
  </div>
)

/** Shows where the browser lets the user change what this site may do. */
export default function PermissionHelp({ close }: PopupProps) {
  const button = (
    <CardBtn width={100} onTap={() => close()}>
      知道了
    </CardBtn>
  )
  return (
    <Card title="如何更改权限" accent tone="faint" buttons={button}>
      <AddressBar />
      点击浏览器地址栏左侧的图标,在“权限”中允许或关闭,然后回到这里继续
    </Card>
  )
}
