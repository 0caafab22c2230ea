import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from './Card'
import PermissionHelp from './PermissionHelp'

interface Props extends PopupProps<boolean> {
  title: string
  hint: string
}

/** Asks the user to allow a refused permission. The app cannot open the browser's settings, but shows the way. */
export default function PermissionSetting({ title, hint, close }: Props) {
  const [explaining, setExplaining] = useState(false)
  if (explaining) return <PermissionHelp close={() => close(true)} />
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
