import { type FunctionComponent, useEffect, useState } from 'react'
import type { Door } from '@/navigation/door'
import { layers } from '@/navigation/layers'
import { overlays } from '@/navigation/overlays'
import { observer } from '../observer'
import { ErrorBoundary } from './ErrorBoundary'
import styles from './OverlayHost.module.css'

/** After a failed attempt to fetch its code. */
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

/** Draws what lies over every page, from the moment when the main frame has arrived. */
export const OverlayHost = observer(function OverlayHost() {
  const hasMainFrame = layers.open.some(
    ({ options, component, settled }) => options.name === 'ROOT' && component && settled,
  )
  if (!hasMainFrame) return null
  return (
    <div className={styles.host}>
      {overlays.map((door, index) => (
        <Overlay key={index} door={door} />
      ))}
    </div>
  )
})
