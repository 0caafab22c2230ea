import { FloatingBack } from '@/ui/FloatingBack'
import styles from './FullWebPage.module.css'
import { WebViewWidget } from './WebViewWidget'

interface Props {
  url: string
  /** The colour behind the web page and under the status bar. */
  ground: string
  onBack: () => void
}

/** A web page that fills the screen, with the way back floating over it. */
export const FullWebPage = ({ url, ground, onBack }: Props) => (
  <div className={styles.page} style={{ backgroundColor: ground }}>
    <WebViewWidget url={url} backgroundColor={ground} />
    <FloatingBack onBack={onBack} />
  </div>
)
