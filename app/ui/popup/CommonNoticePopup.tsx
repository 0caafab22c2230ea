import type { PopupProps } from '@/navigation/present'
import { MarkedLines } from '../MarkedText'
import { Card, CardBtn } from './Card'

interface Props extends PopupProps<true> {
  title: string
  content: string
  btnText: string
}

/** A notice with one button. Answers true when that was tapped. */
export default function CommonNoticePopup({ title, content, btnText, close }: Props) {
  return (
    <Card title={title} tone="dark" buttons={<CardBtn onTap={() => close(true)}>{btnText}</CardBtn>}>
      <MarkedLines text={content} />
    </Card>
  )
}
