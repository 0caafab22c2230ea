import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from './Card'

/** Says what a permission is for before the device asks for it. */
export default function PermissionTip({ text, close }: PopupProps<true> & { text: string }) {
  const button = (
    <CardBtn width={100} onTap={() => close(true)}>
      继续
    </CardBtn>
  )
  return (
    <Card title="权限提示" accent tone="faint" buttons={button}>
      {text}
    </Card>
  )
}
