import { useRef } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useScreen } from '@/ui/useScreen'
import { Loopback } from './loopback'
import styles from './TRTCCalling.module.css'

/** For developers: a call of this device with itself. Nothing opens before the button is tapped. */
export default observer(function TRTCCalling({ close }: PageProps) {
  const state = useScreen(() => new Loopback())
  const own = useRef<HTMLVideoElement>(null)
  const peer = useRef<HTMLVideoElement>(null)
  const { isRunning, lines, run, stop } = state
  return (
    <>
      <AppBar title="实时通话测试" onBack={() => close()} />
      <PageBody className={styles.page}>
        <div className={styles.pictures}>
          <figure>
            <video ref={own} />
            <figcaption>发送</figcaption>
          </figure>
          <figure>
            <video ref={peer} />
            <figcaption>收到</figcaption>
          </figure>
        </div>
        <LGBtn onTap={() => (isRunning ? stop() : run(own.current!, peer.current!))}>
          {isRunning ? '结束' : '开始测试'}
        </LGBtn>
        <ol className={styles.log}>
          {lines.map((line, index) => (
            <li key={index}>{line}</li>
          ))}
        </ol>
      </PageBody>
    </>
  )
})
