import type { FunctionComponent } from 'react'
import type { Call, CallState } from '@/services/call/call'
import { KivImg } from '@/ui/KivImg'
import { CallBeInvited } from './CallBeInvited'
import { AnswerBtn, CameraBtn, HangupBtn } from './CallControls'
import { CallGlassBg } from './CallGlassBg'
import { CallPrice } from './CallPrice'
import { CallVideoDisplay } from './CallVideoDisplay'
import styles from './CallVideoView.module.css'
import { RingHint } from './RingHint'
import ringing from './ringing.module.css'

interface Props {
  call: Call
}

/** The peer's picture and name while a video call rings. */
const CallVideoInfo = ({ call, isWaiting }: Props & { isWaiting?: boolean }) => (
  <header className={styles.person}>
    <KivImg url={call.peer.avatar} width={72} height={72} radius={36} />
    <div>
      <h1>{call.peer.nickname}</h1>
      <p>{isWaiting ? '等待对方接受邀请...' : '邀请你进行视频通话...'}</p>
    </div>
  </header>
)

const CallVideoSend = ({ call }: Props) => (
  <>
    <CallGlassBg avatar={call.peer.avatar} blur />
    <div className={ringing.screen}>
      <CallVideoInfo call={call} isWaiting />
      <RingHint call={call} />
      {call.isDearer && <CallPrice call={call} />}
      <footer className={styles.column}>
        <CameraBtn isRinging call={call} />
        <HangupBtn onTap={call.cancelCall} />
      </footer>
    </div>
  </>
)

const CallVideoReceive = ({ call }: Props) => (
  <>
    <CallGlassBg avatar={call.peer.avatar} blur />
    <div className={ringing.screen}>
      <CallVideoInfo call={call} />
      <RingHint call={call} />
      <footer className={ringing.two}>
        <HangupBtn onTap={call.rejectCall} />
        <div className={styles.column}>
          <CameraBtn isRinging call={call} />
          <AnswerBtn call={call} />
        </div>
      </footer>
    </div>
  </>
)

const screens: Record<CallState, FunctionComponent<Props>> = {
  CALL: CallVideoSend,
  BECALL: CallVideoReceive,
  BEINVITED: CallBeInvited,
  ING: CallVideoDisplay,
}

/** The screen of a video call, which depends on the state of the call. */
export function CallVideoView({ call, state }: Props & { state: CallState }) {
  const Screen = screens[state]
  return <Screen call={call} />
}
