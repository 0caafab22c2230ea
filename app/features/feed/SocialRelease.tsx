import { MALE } from '@contract/codes'
import { LONGEST_POST, MOST_POST_PICTURES } from '@contract/limits'
import type { SubjectItemRsp } from '@contract/records/feed'
import type { ReactNode } from 'react'
import { Global } from '@/core/global'
import { Door } from '@/navigation/door'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { present } from '@/navigation/present'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { DynamicSubject } from '@/services/feed/dynamicSubject'
import { PostDraft } from '@/services/feed/postDraft'
import { tellFailure } from '@/services/tellFailure'
import { AppBar } from '@/ui/AppBar'
import { CountedText } from '@/ui/CountedText'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { cx } from '@/ui/cx'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useBackKey, useIsOnTop } from '@/ui/shell/useLayer'
import { raiseShield } from '@/ui/shell/useShield'
import { Spinner } from '@/ui/Spinner'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './SocialRelease.module.css'

const subjects = new Door(() => import('./SubjectSheet'))

interface TileProps {
  label: string
  icon: string
  onTap: () => Promise<void>
  children?: ReactNode
}

function Tile({ label, icon, onTap, children }: TileProps) {
  const [tap, isRunning] = useRunning(onTap)
  return (
    <button type="button" className={styles.tile} aria-label={label} onClick={() => tap()}>
      {isRunning ? <Spinner /> : <Icon name={icon} size={30} />}
      {children}
    </button>
  )
}

function Remove({ onTap }: { onTap: () => void }) {
  const remove = () => {
    onTap()
    raiseShield()
  }
  return (
    <button type="button" className={styles.remove} aria-label="移除" onClick={remove}>
      <Icon name="close_circle" size={20} />
    </button>
  )
}

/** The pictures or the video of the post, with buttons to add and remove them. */
const Media = observer(function Media() {
  const { pictures, video, loadPic, loadVideo, removeImage, dropVideo } = PostDraft
  if (video)
    return (
      <div className={styles.video}>
        <button type="button" aria-label="更换视频" onClick={() => void loadVideo()}>
          <img src={video.cover.preview} alt="" />
          <Icon name="play_circle" size={40} />
        </button>
        <Remove onTap={dropVideo} />
      </div>
    )
  return (
    <div className={styles.media}>
      {pictures.map(({ id, preview }) => (
        <div key={id} className={styles.picture}>
          <img src={preview} alt="" />
          <Remove onTap={() => removeImage(id)} />
        </div>
      ))}
      {pictures.length < MOST_POST_PICTURES && (
        <Tile label="添加图片" icon={pictures.length > 0 ? 'plus' : 'image'} onTap={loadPic}>
          {pictures.length === 0 && '图片'}
        </Tile>
      )}
      {pictures.length === 0 && (
        <Tile label="添加视频" icon="video" onTap={loadVideo}>
          视频
        </Tile>
      )}
    </div>
  )
})

interface ChipProps {
  icon: string
  /** The chosen text; null or undefined if nothing is chosen. */
  value: string | null | undefined
  empty: string
  onTap: () => Promise<unknown>
  onClear: () => void
}

function Chip({ icon, value, empty, onTap, onClear }: ChipProps) {
  const [tap, isRunning] = useRunning(onTap)
  const isSet = value !== null && value !== undefined
  return (
    <div className={cx(styles.chip, isSet && styles.chosen)}>
      <button type="button" aria-busy={isRunning} onClick={() => tap()}>
        <Icon name={icon} size={16} />
        {value || empty}
      </button>
      {isSet && (
        <button type="button" aria-label={`清除${value}`} onClick={onClear}>
          <Icon name="close_circle" size={15} />
        </button>
      )}
    </div>
  )
}

async function chooseTopic(isOnTop: () => boolean): Promise<void> {
  closeKeyboard()
  try {
    const topics = await DynamicSubject.release.get()
    if (!isOnTop() || PostDraft.isReleasing) return
    const topic = await present(subjects, { topics }, { look: 'sheet' })
    if (topic) PostDraft.setTopic(topic)
  } catch (error) {
    tellFailure(error)
  }
}

/** Where a post is written and published. */
export default observer(function SocialRelease({ args: topic, close }: PageProps<SubjectItemRsp | void>) {
  useScreen(() => ({ start: () => void PostDraft.open(topic ?? null) }))
  const isOnTop = useIsOnTop()
  const { text, place, isLocating, isReleasing } = PostDraft

  const leave = async () => {
    if (PostDraft.isReleasing) {
      Toast.show('正在发布，请稍候~', 'bottom')
      return close()
    }
    if (!(await Popup.showCommonConfirmPopup('确认要放弃发布动态吗？', '布动态可以获取更多互动哦！'))) return
    PostDraft.clear()
    close()
  }
  useBackKey(() => {
    void leave()
    return true
  })
  const release = async () => {
    closeKeyboard()
    if (!(await PostDraft.release())) return
    if (isOnTop()) Navigator.replace('SOCIAL_USER', Global.profile.id!)
    else close()
  }
  return (
    <>
      <AppBar title="动态发布" onBack={() => void leave()} />
      <PageBody className={styles.page} inert={isReleasing}>
        <p className={styles.notice}>提醒：请勿发布色情、涉政等违反国家法律法规等内容~</p>
        <CountedText
          value={text}
          onText={PostDraft.write}
          longest={LONGEST_POST}
          rows={3}
          placeholder="展示自我、分享生活,让更多的人认识你吧～"
        />
        <Media />
        <div className={styles.chips}>
          <Chip
            icon="hash"
            value={PostDraft.topic?.title}
            empty="添加话题"
            onTap={() => chooseTopic(isOnTop)}
            onClear={() => PostDraft.setTopic(null)}
          />
          <Chip
            icon="location"
            value={place?.city}
            empty={isLocating ? '正在定位中..' : '你在哪里'}
            onTap={PostDraft.locate}
            onClear={PostDraft.clearPlace}
          />
        </div>
        <LGBtn height={48} onTap={release}>
          发布
        </LGBtn>
        <p className={styles.tips}>
          <b>温馨提示:</b>
          {Global.sex === MALE
            ? '1、常更新动态更能吸引TA注意哦'
            : '1、发布视频类动态可以在聊天页展示给TA,提高回复率哦~'}
          <br />
          2、视频动态时长需要在5~15秒之间哦~
        </p>
      </PageBody>
    </>
  )
})
