import { useEffect, useRef, useState } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { giveWebToken } from '@/services/web/webToken'
import { LoadingPage } from '@/ui/LoadingPage'
import { NullDataView } from '@/ui/NullDataView'
import { Spinner } from '@/ui/Spinner'
import { cx } from '@/ui/cx'
import { obey } from './scriptChannel'
import { isUnder, resolveAddress } from './webAddress'
import styles from './WebViewWidget.module.css'

interface OwnPageProps {
  href: string
  root: URL
  onLoad: () => void
  /** The page in the frame is not one of ours: the browser shows an error, or a link has led to another site. */
  onForeign: () => void
}

/** One of the app's own web pages. It may act for the user (`giveWebToken`) and send requests to the app (`obey`). */
function OwnPage({ href, root, onLoad, onForeign }: OwnPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)

  useEffect(() => {
    const listener = ({ source, origin, data }: MessageEvent) => {
      if (source === frame.current?.contentWindow && origin === root.origin) obey(data)
    }
    addEventListener('message', listener)
    return () => removeEventListener('message', listener)
  }, [root])

  const loaded = () => {
    // The browser does not tell which page a frame from another origin shows.
    if (root.origin !== location.origin) return onLoad()
    try {
      if (isUnder(root, new URL(frame.current!.contentWindow!.location.href))) giveWebToken()
      onLoad()
    } catch {
      onForeign()
    }
  }
  return (
    <iframe
      ref={frame}
      title="网页"
      src={href}
      // oxlint-disable-next-line react/iframe-missing-sandbox -- holds the pages that its links lead to, not itself
      sandbox="allow-scripts allow-same-origin allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox"
      onLoad={loaded}
    />
  )
}

/** A page of another site, with a link that opens it in a new window: many sites refuse to be shown in a frame. */
const OutsidePage = ({ href, onLoad }: { href: string; onLoad: () => void }) => (
  <>
    <iframe
      title="网页"
      src={href}
      sandbox="allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox"
      onLoad={onLoad}
    />
    <a className={styles.outside} href={href} target="_blank" rel="noopener noreferrer">
      在新窗口中打开
    </a>
  </>
)

interface Props {
  /** A full address, or a path under the root of the in-app web pages. */
  url: string
  /** The colour behind the page. */
  backgroundColor?: string
  /** A text that is shown with the loading sign. */
  waiting?: string
}

/** A web page inside the app. */
export function WebViewWidget({ url, backgroundColor = '#fff', waiting }: Props) {
  const [root, setRoot] = useState<URL | null>(null)
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading')

  useEffect(() => {
    if (state !== 'loading') return
    SystemConfig.getH5Prefix().then(
      (prefix) => setRoot(new URL(prefix, location.href)),
      () => setState('failed'),
    )
  }, [state])

  if (state === 'failed')
    return (
      <div className={cx(styles.view, styles.failed)}>
        <LoadingPage onRetry={() => setState('loading')} />
      </div>
    )
  const address = root && resolveAddress(url, root)
  const onLoad = () => setState('shown')
  const onForeign = () => setState(state === 'loading' ? 'failed' : state)
  return (
    <div className={styles.view} style={{ backgroundColor }}>
      {address?.isOwn && <OwnPage href={address.href} root={root!} onLoad={onLoad} onForeign={onForeign} />}
      {address && !address.isOwn && <OutsidePage href={address.href} onLoad={onLoad} />}
      {root && !address && <NullDataView text="无法打开此页面" />}
      {address && state === 'loading' && (
        <div className={styles.loading} role="status" aria-label="加载中">
          <Spinner />
          {waiting}
        </div>
      )}
    </div>
  )
}
