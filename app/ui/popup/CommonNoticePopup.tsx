import type { PopupProps } from '@/navigation/present'
import { LGBtn } from '../LGBtn'
import { MarkedLines } from '../MarkedText'
import { Card } from './Card'

interface Props extends PopupProps {
  title: string
  content: string
  btnText: string
}

/** A notice with one button. */
export default function CommonNoticePopup({ title, content, btnText, close }: Props) {
  const button = (
    <LGBtn width={225} height={40} titleSize={16} onTap={() => close()}>
      {btnText}
    </LGBtn>
  )
  return (
    <Card title={title} tone="dark" buttons={button}>
      <MarkedLines text={content} />
    </Card>
  )
}
