import type { PopupProps } from '@/navigation/present'
import { MarkedLines } from '../MarkedText'
import { Card, CardBtn } from './Card'

interface Props extends PopupProps {
  title: string
  content: string
  btnText: string
}

/** A notice with one button. */
export default function CommonNoticePopup({ title, content, btnText, close }: Props) {
  return (
    <Card title={title} tone="dark" buttons={<CardBtn onTap={() => close()}>{btnText}</CardBtn>}>
      <MarkedLines text={content} />
    </Card>
  )
}
