import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from './Card'
import styles from './PermissionSetting.module.css'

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

interface Props extends PopupProps<boolean> {
  title: string
  hint: string
}

/** Offers to allow a refused permission. A page cannot open the settings itself, so it shows where they are. */
export default function PermissionSetting({ title, hint, close }: Props) {
  const [explaining, setExplaining] = useState(false)
  if (explaining)
    return (
      <Card
        title="如何开启权限"
        accent
        tone="faint"
        buttons={
          <CardBtn width={100} onTap={() => close(true)}>
            知道了
          </CardBtn>
        }
      >
        <AddressBar />
        点击浏览器地址栏左侧的图标,在“权限”中选择“允许”,然后回到这里继续
      </Card>
    )
  const buttons = (
    <>
      <CardBtn outlined width={100} onTap={() => close()}>
        取消
      </CardBtn>
      <CardBtn width={100} onTap={() => setExplaining(true)}>
        去设置
      </CardBtn>
    </>
  )
  return (
    <Card title={title} accent tone="faint" buttons={buttons}>
      {hint}
    </Card>
  )
}
