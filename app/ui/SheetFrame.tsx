import { type RefObject, useState } from 'react'
import { LoadingPage } from './LoadingPage'
import styles from './SheetFrame.module.css'

interface Props {
  frame: RefObject<HTMLIFrameElement | null>
  title: string
  address: string
}

/** One of our own web pages as a sheet. Where it cannot be had it says so, and tries again. */
export function SheetFrame({ frame, title, address }: Props) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading')
  const loaded = () => {
    try {
      // What the browser shows in place of a page cannot be read.
      setState(frame.current!.contentWindow!.location.href ? 'shown' : 'failed')
    } catch {
      setState('failed')
    }
  }
  const retry = () => {
    setState('loading')
    // Leaves no step for the back key.
    frame.current!.contentWindow!.location.replace(address)
  }
  return (
    <div className={styles.sheet}>
      <iframe
        ref={frame}
        className={styles.frame}
        title={title}
        src={address}
        onLoad={loaded}
        // oxlint-disable-next-line react/iframe-missing-sandbox -- one of our own pages
        sandbox="allow-scripts allow-same-origin"
      />
      {state !== 'shown' && (
        <div className={styles.waiting}>
          <LoadingPage onRetry={state === 'failed' ? retry : undefined} />
        </div>
      )}
    </div>
  )
}
