import type { Call } from '@/services/call/call'
import { CallAvatarWithRipple } from './CallAvatarWithRipple'
import styles from './CallBeInvited.module.css'
import { AnswerBtn, HangupBtn } from './CallControls'
import { CallGlassBg } from './CallGlassBg'
import { CallPrice } from './CallPrice'
import { RingHint } from './RingHint'
import ringing from './ringing.module.css'

/** An incoming call for which the user has to pay (an invitation), so the price is shown over the buttons. */
export const CallBeInvited = ({ call }: { call: Call }) => (
  <>
    <CallGlassBg avatar={call.peer.avatar} />
    <div className={ringing.screen}>
      <header className={styles.invitation}>
        <h1>{call.peer.nickname}邀请你进行</h1>
        <p className={styles.what}>{call.isVideo ? '视频通话...' : '语音通话...'}</p>
        <CallAvatarWithRipple
          showRipple
          showBorder
          avatar={call.peer.avatar}
          avatarSize={94}
          rippleSize={194}
        />
        <RingHint call={call} />
      </header>
      <CallPrice call={call} />
      <footer className={ringing.two}>
        <HangupBtn onTap={call.rejectCall} />
        <AnswerBtn call={call} />
      </footer>
    </div>
  </>
)
