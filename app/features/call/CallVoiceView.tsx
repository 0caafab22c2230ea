import type { FunctionComponent } from 'react'
import type { Call, CallState } from '@/services/call/call'
import { CallAvatarWithRipple } from './CallAvatarWithRipple'
import { CallBeInvited } from './CallBeInvited'
import { AnswerBtn, HangupBtn, MicrophoneBtn, SpeakerBtn } from './CallControls'
import { CallPrice } from './CallPrice'
import { CallStarBg } from './CallStarBg'
import { CallVoiceDisplay } from './CallVoiceDisplay'
import { RingHint } from './RingHint'
import ringing from './ringing.module.css'

interface Props {
  call: Call
}

/** The peer's picture and name while a voice call rings. */
const CallVoiceInfo = ({ call, isWaiting }: Props & { isWaiting?: boolean }) => (
  <header className={ringing.person}>
    <CallAvatarWithRipple showRipple showBorder avatar={call.peer.avatar} avatarSize={94} rippleSize={194} />
    <h1>{call.peer.nickname}</h1>
    <p className={ringing.what}>{isWaiting ? '等待对方接受邀请...' : '邀请你进行语音通话...'}</p>
    <RingHint call={call} />
  </header>
)

const CallVoiceSend = ({ call }: Props) => (
  <>
    <CallStarBg />
    <div className={ringing.screen}>
      <CallVoiceInfo call={call} isWaiting />
      {call.isDearer && <CallPrice call={call} />}
      <footer className={ringing.three}>
        <MicrophoneBtn call={call} />
        <HangupBtn onTap={call.cancelCall} />
        <SpeakerBtn call={call} />
      </footer>
    </div>
  </>
)

const CallVoiceReceive = ({ call }: Props) => (
  <>
    <CallStarBg />
    <div className={ringing.screen}>
      <CallVoiceInfo call={call} />
      <footer className={ringing.two}>
        <HangupBtn onTap={call.rejectCall} />
        <AnswerBtn call={call} />
      </footer>
    </div>
  </>
)

const screens: Record<CallState, FunctionComponent<Props>> = {
  CALL: CallVoiceSend,
  BECALL: CallVoiceReceive,
  BEINVITED: CallBeInvited,
  ING: CallVoiceDisplay,
}

/** The screen of a voice call, which depends on the state of the call. */
export function CallVoiceView({ call, state }: Props & { state: CallState }) {
  const Screen = screens[state]
  return <Screen call={call} />
}
