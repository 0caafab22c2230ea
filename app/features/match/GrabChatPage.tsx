import { type CallType, FEMALE, VIDEO } from '@contract/codes'
import { makeAutoObservable } from 'mobx'
import { ReportEnum } from '@/core/enums'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { untilLoaded } from '@/core/untilLoaded'
import { Navigator } from '@/navigation/navigator'
import { ReportManager } from '@/services/main/reportManager'
import { GrabChatCommonData } from '@/services/match/grabChatCommonData'
import { GrabChatManager } from '@/services/match/grabChatManager'
import { startMatch } from '@/services/match/startMatch'
import { UserModel } from '@/services/mine/userModel'
import { BannerStrip } from '@/ui/BannerStrip'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import { useBackKey } from '@/ui/shell/useLayer'
import { useShield } from '@/ui/shell/useShield'
import { useScreen } from '@/ui/useScreen'
import { WaterRipple } from '@/ui/WaterRipple'
import styles from './GrabChatPage.module.css'

interface Props {
  type: CallType
  close: () => void
}

class GrabChatState {
  /** The search has been requested, but the server has not answered yet. */
  isStarting = false
  #stopListening = () => {}

  constructor(
    readonly type: CallType,
    readonly close: () => void,
  ) {
    makeAutoObservable(this, { type: false, close: false }, { autoBind: true })
  }

  get isMatching(): boolean {
    return GrabChatManager.type === this.type && !this.isStarting
  }

  start(): void {
    const isVideo = this.type === VIDEO
    ReportManager.report(isVideo ? ReportEnum.VIDEO_MATCH : ReportEnum.VOICE_MATCH)
    this.#stopListening = EventManager.on('GRAB_MATCH_STOP', this.quit)
    void untilLoaded(GrabChatCommonData[isVideo ? 'video' : 'voice'].get)
    GrabChatManager.announce(this.type)
  }

  dispose(): void {
    this.#stopListening()
  }

  /** Starts the search. If it is running already, closes the page, and the search goes on in the small window. */
  async tap(): Promise<void> {
    if (this.isMatching) return this.close()
    this.isStarting = true
    await startMatch(this.type)
    this.isStarting = false
  }

  quit(): void {
    GrabChatManager.end()
    this.close()
  }
}

/** Chooses whether the camera (video) or the microphone (voice) is on when the call begins. */
const DeviceSwitch = observer(function DeviceSwitch({ isVideo }: { isVideo: boolean }) {
  const device = isVideo ? 'isCameraOn' : 'isMicrophoneOn'
  const isOn = GrabChatManager[device]
  const name = isVideo ? '摄像头' : '麦克风'
  const flip = () => (GrabChatManager[device] = !isOn)
  return (
    <button type="button" role="switch" aria-checked={isOn} aria-label={name} onClick={flip}>
      <Icon name={`${isVideo ? 'video' : 'microphone'}${isOn ? '' : '_off'}`} />
    </button>
  )
})

const Invitation = observer(function Invitation({ isVideo }: { isVideo: boolean }) {
  const { list: banners = [], extra = 0 } = GrabChatCommonData[isVideo ? 'video' : 'voice'].value ?? {}
  return (
    <>
      <p>开始寻找那个TA吧~</p>
      <div className={styles.faces}>{banners.length > 0 && <BannerStrip large banners={banners} />}</div>
      <img className={styles.heart} src={picture('grabChat/heartbeat')} alt="" />
      <p className={styles.faint}>
        这里有 <b>{Number(extra)}</b> 位男男女女正在聊天
      </p>
    </>
  )
})

const Searching = observer(function Searching({ isVideo }: { isVideo: boolean }) {
  const avatar = UserModel.userInfo?.original_avatar
  return (
    <>
      <div className={styles.search}>
        {isVideo ? (
          <WaterRipple />
        ) : (
          <img className={styles.scan} src={picture('grabChat/scanning')} alt="" />
        )}
        {avatar && <KivImg className={styles.avatar} url={avatar} />}
      </div>
      <p className={styles.faint}>正在为你寻找有缘人, 请稍等</p>
    </>
  )
})

/** The page on which the user starts a random match and waits for it. */
export const GrabChatPage = observer(function GrabChatPage({ type, close }: Props) {
  const state = useScreen(() => new GrabChatState(type, close))
  const { isMatching, tap, quit } = state
  useShield(isMatching)
  useBackKey(() => {
    quit()
    return true
  })
  const isVideo = type === VIDEO
  return (
    <main className={styles.page} style={{ backgroundImage: `url(${picture('grabChat/background')})` }}>
      <header className={styles.bar}>
        <button type="button" onClick={quit}>
          <Icon name="back" />
          退出匹配
        </button>
        <DeviceSwitch isVideo={isVideo} />
      </header>
      <section className={styles.middle}>
        <h1>{isVideo ? '视频匹配' : '语音匹配'}</h1>
        {isMatching ? <Searching isVideo={isVideo} /> : <Invitation isVideo={isVideo} />}
      </section>
      <LGBtn width={156} height={48} titleSize={16} onTap={tap}>
        {isMatching ? '后台等待' : '开始匹配'}
      </LGBtn>
      <footer className={styles.more}>
        {Global.sex === FEMALE && !isMatching && (
          <button type="button" onClick={() => void Navigator.push('GRAB_LIST', type)}>
            {'查看等待匹配用户 >'}
          </button>
        )}
      </footer>
    </main>
  )
})
