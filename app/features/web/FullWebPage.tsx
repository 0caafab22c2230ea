import { FloatingBack } from '@/ui/FloatingBack'
import styles from './FullWebPage.module.css'
import { WebViewWidget } from './WebViewWidget'

interface Props {
  url: string
  /** The colour behind the web page and under the status bar. */
  ground: string
  /** A text that is shown with the loading sign. */
  waiting?: string
  onBack: () => void
}

/** A web page that fills the screen, with a floating button that leads back. */
export const FullWebPage = ({ url, ground, waiting, onBack }: Props) => (
  <div className={styles.page} style={{ backgroundColor: ground }}>
    <WebViewWidget url={url} backgroundColor={ground} waiting={waiting} />
    <FloatingBack onBack={onBack} />
  </div>
)
