import type { Call } from '@/services/call/call'
import { UserModel } from '@/services/mine/userModel'
import { observer } from '@/ui/observer'
import { CallAvatarWithRipple } from './CallAvatarWithRipple'
import { CallClockText, CallFreeTime } from './CallClockText'
import { HangupBtn, MicrophoneBtn, SpeakerBtn } from './CallControls'
import { CallGlassBg } from './CallGlassBg'
import styles from './CallVoiceDisplay.module.css'

/** A connected voice call, with the pictures of both users side by side. */
export const CallVoiceDisplay = observer(function CallVoiceDisplay({ call }: { call: Call }) {
  const { peer, media } = call
  const self = UserModel.userInfo
  return (
    <>
      <CallGlassBg avatar={peer.avatar} blur />
      <div className={styles.pair}>
        <figure>
          <CallAvatarWithRipple showRipple avatar={peer.avatar} avatarSize={72} rippleSize={108} />
          <figcaption>{peer.nickname}</figcaption>
        </figure>
        <figure>
          <CallAvatarWithRipple avatar={self?.avatar ?? ''} avatarSize={72} rippleSize={108} />
          <figcaption>{self?.nickname}</figcaption>
        </figure>
      </div>
      <div className={styles.clock}>
        <CallClockText call={call} />
      </div>
      <div className={styles.free}>
        <CallFreeTime call={call} />
      </div>
      {!media.isPeerPlaying && <p className={styles.connecting}>正在连接...</p>}
      <footer className={styles.controls}>
        <MicrophoneBtn call={call} />
        <HangupBtn onTap={call.hangup} />
        <SpeakerBtn call={call} />
      </footer>
    </>
  )
})
