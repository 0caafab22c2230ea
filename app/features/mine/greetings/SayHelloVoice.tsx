import { MOST_GREETINGS } from '@contract/limits'
import type { UserMediaSayHelloItem } from '@contract/records/media'
import { useEffect } from 'react'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { SayHelloVoiceData } from '@/services/mine/sayHelloData'
import { greetingRecorder } from '@/services/mine/voiceRecorder'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { GreetingRow } from './GreetingRow'
import { GreetingTab } from './GreetingTab'
import styles from './SayHelloVoice.module.css'

const MOST = MOST_GREETINGS.voice

const Sound = observer(function Sound({ id, resource, duration }: UserMediaSayHelloItem) {
  const owner = `greeting_${id}`
  const isPlaying = VoicePlayer.playing === owner
  return (
    <button
      type="button"
      className={styles.sound}
      aria-label="播放"
      aria-pressed={isPlaying}
      onClick={() => VoicePlayer.toggle(owner, resource ?? '')}
    >
      <img src={picture(isPlaying ? 'system/voice_bar_playing' : 'system/voice_bar')} alt="" />
      {duration}s
    </button>
  )
})

/** Greetings that the user has spoken. */
export const SayHelloVoice = observer(function SayHelloVoice() {
  useEffect(() => VoicePlayer.fprStop, [])
  const items = SayHelloVoiceData.items.value ?? []
  const { isWaiting, upload } = greetingRecorder
  const record = () => void Navigator.push('SAY_HELLO_VOICE_RECORD')
  const add = () => {
    if (items.length >= MOST) Toast.show(`最多支持上传${MOST}条哦, 请删除一些吧~`, 'bottom')
    else record()
  }
  return (
    <GreetingTab
      data={SayHelloVoiceData}
      banner="创建我的语音招呼，提升聊天回复率！"
      onAdd={add}
      isEmpty={items.length === 0 && !isWaiting}
    >
      {isWaiting && (
        <button type="button" className={styles.waiting} onClick={record}>
          {upload?.isRunning ? '新的录音上传中...' : '您有一段新的录音还没有上传,点击继续'}
        </button>
      )}
      {items.map((item, index) => (
        <GreetingRow key={item.id} data={SayHelloVoiceData} item={item} question="确定删除该条语音吗?">
          语音招呼 {index + 1}
          <Sound {...item} />
        </GreetingRow>
      ))}
    </GreetingTab>
  )
})
