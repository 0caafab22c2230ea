import type { PopupProps } from '@/navigation/present'
import { LGBtn } from '../LGBtn'
import { Card } from './Card'

/** Says what a permission is for before the device asks for it. */
export default function PermissionTip({ text, close }: PopupProps & { text: string }) {
  const button = (
    <LGBtn width={100} height={40} titleSize={16} onTap={() => close()}>
      继续
    </LGBtn>
  )
  return (
    <Card title="权限提示" accent tone="faint" buttons={button}>
      {text}
    </Card>
  )
}
