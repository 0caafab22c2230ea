import { type FunctionComponent, useEffect, useState } from 'react'
import type { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { callWindow, overlays } from '@/navigation/overlays'
import { cx } from '../cx'
import { observer } from '../observer'
import { ErrorBoundary } from './ErrorBoundary'
import styles from './OverlayHost.module.css'

/** Milliseconds until the next attempt if the code of an overlay could not be loaded. */
const PAUSE = 5000

function Overlay({ door }: { door: Door<object> }) {
  const [Content, setContent] = useState<FunctionComponent<object> | null>(() => door.component)
  useEffect(() => {
    let timer = 0
    const load = () =>
      door.load().then(
        (content) => setContent(() => content),
        () => (timer = window.setTimeout(load, PAUSE)),
      )
    void load()
    return () => clearTimeout(timer)
  }, [door])
  return <ErrorBoundary>{Content && <Content />}</ErrorBoundary>
}

/** Draws the banners and small windows that lie over all pages, as soon as the main frame has opened. */
export const OverlayHost = observer(function OverlayHost() {
  const hasMainFrame = layers.open.some(
    ({ options, component, settled }) => options.name === 'ROOT' && component && settled,
  )
  if (!hasMainFrame) return null
  return (
    <>
      <div className={styles.host}>
        {overlays.map((door, index) => (
          <Overlay key={index} door={door} />
        ))}
      </div>
      <div className={cx(styles.host, styles.call)}>
        <Overlay door={callWindow} />
      </div>
    </>
  )
})
