import type { PopupProps } from '@/navigation/present'
import { MarkedLines } from '../MarkedText'
import { Card, CardBtn } from './Card'

interface Props extends PopupProps<true> {
  title: string
  content: string
  btnText: string
}

/** A notice with one button. The result is true if the user has tapped it. */
export default function CommonNoticePopup({ title, content, btnText, close }: Props) {
  return (
    <Card title={title} tone="dark" buttons={<CardBtn onTap={() => close(true)}>{btnText}</CardBtn>}>
      <MarkedLines text={content} />
    </Card>
  )
}
