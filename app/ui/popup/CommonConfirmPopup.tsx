import type { PopupProps } from '@/navigation/present'
import { LGBtn } from '../LGBtn'
import { Card } from './Card'

interface Props extends PopupProps<boolean> {
  /** May be empty. */
  title: string
  content: string
  confirmText: string
}

/** A question that is answered with yes or no. */
export default function CommonConfirmPopup({ title, content, confirmText, close }: Props) {
  const buttons = (
    <>
      <LGBtn outlined width={112} height={40} titleSize={16} onTap={() => close(false)}>
        取消
      </LGBtn>
      <LGBtn width={112} height={40} titleSize={16} onTap={() => close(true)}>
        {confirmText}
      </LGBtn>
    </>
  )
  return (
    <Card title={title} buttons={buttons}>
      {content}
    </Card>
  )
}
