import type { PopupProps } from '@/navigation/present'
import { Card, CardBtn } from './Card'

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
      <CardBtn outlined width={112} onTap={() => close(false)}>
        取消
      </CardBtn>
      <CardBtn width={112} onTap={() => close(true)}>
        {confirmText}
      </CardBtn>
    </>
  )
  return (
    <Card title={title} buttons={buttons}>
      {content}
    </Card>
  )
}
