import type { Call } from '@/services/call/call'
import { observer } from '@/ui/observer'
import { CallBtn } from './CallBtn'

interface Props {
  call: Call
}

/**
 * While the call rings, this button and `CameraBtn` show the user's choice. In a connected call, they show whether the
 * device is really open.
 */
export const MicrophoneBtn = observer(function MicrophoneBtn({ call: { media } }: Props) {
  return media.isMicMute ? (
    <CallBtn icon="mc_close" label="麦克风关闭" onTap={media.muteMicrophone} />
  ) : (
    <CallBtn icon="mc_open" label="麦克风开启" onTap={media.muteMicrophone} />
  )
})

export const SpeakerBtn = observer(function SpeakerBtn({ call: { media } }: Props) {
  return media.isSpeakerMute ? (
    <CallBtn icon="sound_close" label="扬声器关闭" onTap={media.muteSpeaker} />
  ) : (
    <CallBtn icon="sound_open" label="扬声器开启" onTap={media.muteSpeaker} />
  )
})

export const CameraBtn = observer(function CameraBtn({
  call: { media },
  isRinging,
}: Props & { isRinging?: boolean }) {
  return media.isCameraOn ? (
    <CallBtn
      icon="camera_open"
      label={isRinging ? '摄像头已打开' : '摄像头开启'}
      onTap={media.enableCamera}
    />
  ) : (
    <CallBtn
      icon="camera_close"
      label={isRinging ? '摄像头已关闭' : '摄像头关闭'}
      onTap={media.enableCamera}
    />
  )
})

export const HangupBtn = ({ onTap }: { onTap: () => Promise<void> }) => (
  <CallBtn icon="hangup" label="挂断" onTap={onTap} />
)

export const AnswerBtn = ({ call }: Props) => (
  <CallBtn icon={call.isVideo ? 'video_answer' : 'voice_answer'} size={72} label="接听" onTap={call.answer} />
)
