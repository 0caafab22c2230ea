import type { PopupProps } from '@/navigation/present'
import { Card, CardBtns } from './Card'

interface Props extends PopupProps<boolean> {
  /** May be empty. */
  title: string
  content: string
  confirmText: string
}

/** A question that is answered with yes or no. */
export default function CommonConfirmPopup({ title, content, confirmText, close }: Props) {
  const buttons = <CardBtns other={['取消', () => close(false)]} main={[confirmText, () => close(true)]} />
  return (
    <Card title={title} buttons={buttons}>
      {content}
    </Card>
  )
}
