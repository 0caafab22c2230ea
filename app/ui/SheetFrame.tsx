import { type RefObject, useState } from 'react'
import { LoadingPage } from './LoadingPage'
import styles from './SheetFrame.module.css'

interface Props {
  frame: RefObject<HTMLIFrameElement | null>
  title: string
  address: string
}

/** One of the app's own web pages in a sheet. If it cannot be loaded, the sheet says so and offers to try again. */
export function SheetFrame({ frame, title, address }: Props) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading')
  const loaded = () => {
    try {
      // The address cannot be read if the browser shows an error page instead.
      setState(frame.current!.contentWindow!.location.href ? 'shown' : 'failed')
    } catch {
      setState('failed')
    }
  }
  const retry = () => {
    setState('loading')
    // `replace` adds no entry to the history: the back key would otherwise go back within the frame.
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
