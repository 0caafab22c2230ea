/*
 * Shows the first voice of the user's media and leads to the page that records another. The view
 * follows from the review status of that voice and from whether `introductionRecorder` still has a
 * recording waiting. A waiting recording decides the button and the alert, while a stored voice
 * that was not refused keeps its player.
 */
import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { UserMediaItem } from '@contract/records/media'
import { Navigator } from '@/navigation/navigator'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { UserProfileData } from '@/services/mine/userProfileData'
import { introductionRecorder } from '@/services/mine/voiceRecorder'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { EditTitle } from './EditTitle'
import styles from './EditVoice.module.css'

/** Plays a voice, and shows its length (from `cover_resource`) and how much of it has been played. */
const Player = observer(function Player({ id, resource, cover_resource: seconds }: UserMediaItem) {
  // Tells the shared player whose voice it plays: the voice with id 7 is `own_7`. All comparisons
  // below rest on this key.
  const owner = `own_${id}`
  const isMine = VoicePlayer.playing === owner
  const isPlaying = isMine && !VoicePlayer.isPaused
  const tap = () => {
    // A tap starts this voice if the player has another one or none. Otherwise it switches between
    // pause and resume, which keep the position.
    if (!isMine) VoicePlayer.fprPlay(owner, resource)
    else if (isPlaying) VoicePlayer.fprPause()
    else VoicePlayer.fprResume()
  }
  // The position counts only if it belongs to this voice. At 2 of 8 seconds the bar is scaled to
  // 0.25; the cap at 1 keeps it inside its track.
  const played = VoicePlayer.latest === owner ? Math.min(1, VoicePlayer.position / Number(seconds)) : 0
  return (
    <div className={styles.player}>
      <button type="button" className={styles.play} aria-label={isPlaying ? '暂停' : '播放'} onClick={tap}>
        <Icon name={isPlaying ? 'pause' : 'play'} size={16} />
      </button>
      <span className={styles.track}>
        <i style={{ scale: `${played} 1` }} />
      </span>
      {String(seconds)}s
    </div>
  )
})

/** The voice introduction: the state of its upload and review, a player, and a button to record a new one. */
export const EditVoice = observer(function EditVoice() {
  const [voice] = UserProfileData.media.value?.voice ?? []
  const { isWaiting, upload } = introductionRecorder
  // A voice under review can still be played. Only a missing or refused one gives way to the
  // alert, which tells the reason of a refusal.
  const isShown = voice !== undefined && voice.status !== REFUSED
  const record = () => void Navigator.push('VOICE_RECORD')
  return (
    <section>
      <div className={styles.head}>
        <EditTitle>语音录制</EditTitle>
        {!isWaiting && voice?.status === REVIEWING ? (
          <span>审核中</span>
        ) : (
          <button type="button" className={styles.record} onClick={record}>
            {isWaiting ? '继续上传' : voice?.status === PASSED ? '重新录制' : '去录制'}
          </button>
        )}
      </div>
      <p className={styles.hint}>
        {isShown ? '定期更换语音, 可以提高曝光哦~' : '录制语音签名，关注度可提升9倍'}
      </p>
      {isWaiting && (
        <p className={styles.alert}>
          {upload?.isRunning ? '新的录音上传中...' : '您有一段新的录音还没有上传'}
        </p>
      )}
      {isShown && <Player {...voice} />}
      {!isShown && !isWaiting && (
        <p className={styles.alert}>
          {voice ? `审核不通过:${voice.reason ?? ''}` : '您还没录制语音噢,快去录制吧。'}
        </p>
      )}
    </section>
  )
})
