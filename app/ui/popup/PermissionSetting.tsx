import { useState } from 'react'
import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from './Card'
import PermissionHelp from './PermissionHelp'

interface Props extends PopupProps<boolean> {
  title: string
  hint: string
}

/** Offers to allow a refused permission. A page cannot open the settings itself, so it shows where they are. */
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
