import { useRef } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import type { Call } from '@/services/call/call'
import { observer } from '@/ui/observer'
import { CallChatComp } from './CallChatComp'
import styles from './CallMainPage.module.css'
import { CallTopComp } from './CallTopComp'
import { CallVideoView } from './CallVideoView'
import { CallVoiceView } from './CallVoiceView'
import { useFullHeight } from './useFullHeight'

/** The page of a call, from the first ring on. It closes when the call ends or is minimised. */
export default observer(function CallMainPage({ args: call }: PageProps<Call>) {
  const page = useRef<HTMLElement>(null)
  useFullHeight(page)
  // When the call is over, its last screen stays until the page has closed.
  const last = useRef(call.state)
  const state = (last.current = call.state ?? last.current)
  const isConnected = state === 'ING'
  const View = call.isVideo ? CallVideoView : CallVoiceView
  return (
    <main ref={page} className={styles.page}>
      <div className={styles.scene}>{state && <View call={call} state={state} />}</div>
      {isConnected && <CallChatComp call={call} />}
      <CallTopComp call={call} isConnected={isConnected} />
    </main>
  )
})
