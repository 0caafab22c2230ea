import type { PageProps } from '@/navigation/routeTable'
import { Icon } from '@/ui/Icon'
import styles from './CommonWebView.module.css'
import { WebViewWidget } from './WebViewWidget'

/** A web page that fills the screen. */
export default function CommonWebView({ args, close }: PageProps<string>) {
  return (
    <div className={styles.page}>
      <WebViewWidget url={args} backgroundColor="var(--ground)" />
      <button type="button" className={styles.back} aria-label="返回" onClick={() => close()}>
        <Icon name="back" size={20} />
      </button>
    </div>
  )
}
