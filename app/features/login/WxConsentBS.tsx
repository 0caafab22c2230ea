import { useEffect, useRef } from 'react'
import type { PopupProps } from '@/navigation/present'
import type { WxAnswer, WxAttempt } from '@/platform/wechat'
import styles from './WxConsentBS.module.css'

/** The consent page of a WeChat login inside the app. */
export default function WxConsentBS({ attempt, close }: PopupProps<WxAnswer> & { attempt: WxAttempt }) {
  const frame = useRef<HTMLIFrameElement>(null)
  useEffect(() => {
    const left = new AbortController()
    const answer = attempt.answerOf(frame.current!.contentWindow!, left.signal)
    void answer.then((answer) => left.signal.aborted || close(answer))
    return () => left.abort()
  }, [attempt, close])
  return (
    <iframe
      ref={frame}
      className={styles.frame}
      title="微信授权"
      src={attempt.address}
      // oxlint-disable-next-line react/iframe-missing-sandbox -- one of our own pages
      sandbox="allow-scripts allow-same-origin"
    />
  )
}
