import { useEffect, useRef } from 'react'
import type { PopupProps } from '@/navigation/present'
import type { WxAnswer, WxAttempt } from '@/platform/wechat'
import { SheetFrame } from '@/ui/SheetFrame'

/** The consent page of a WeChat login inside the app. */
export default function WxConsentBS({ attempt, close }: PopupProps<WxAnswer> & { attempt: WxAttempt }) {
  const frame = useRef<HTMLIFrameElement>(null)
  useEffect(() => {
    const left = new AbortController()
    const answer = attempt.answerOf(frame.current!.contentWindow!, left.signal)
    void answer.then((answer) => left.signal.aborted || close(answer))
    return () => left.abort()
  }, [attempt, close])
  return <SheetFrame frame={frame} title="微信授权" address={attempt.address} />
}
