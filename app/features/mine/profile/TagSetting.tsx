import { makeAutoObservable } from 'mobx'
import { TransportFailure } from '@/core/net/failures'
import { ProfileTagData } from '@/core/profileTagData'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { editProfile } from '@/services/mine/editProfile'
import { UserProfileData } from '@/services/mine/userProfileData'
import { tellFailure } from '@/services/tellFailure'
import { AppBar } from '@/ui/AppBar'
import { cx } from '@/ui/cx'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useBackKey } from '@/ui/shell/useLayer'
import { useRunning } from '@/ui/useRunning'
import { useScreen } from '@/ui/useScreen'
import styles from './TagSetting.module.css'

const MOST = 10
const { profile } = UserProfileData

class TagSettingState {
  /** The chosen tags in the order in which they were chosen; null until the stored ones are here. */
  tags: number[] | null = null

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  start(): void {
    void this.load()
  }

  async load(): Promise<void> {
    // The page itself tells of a failure.
    const own = await profile.get().catch(() => null)
    if (own) this.tags = ProfileTagData.formatTag(own.tag ?? '')
  }

  toggle(tag: number): void {
    const { tags } = this
    if (!tags) return
    if (tags.includes(tag)) this.tags = tags.filter((other) => other !== tag)
    else if (tags.length < MOST) this.tags = [...tags, tag]
  }

  /** Saves the choice. False when the user has to stay, since that failed and he does not want to lose it. */
  async quit(): Promise<boolean> {
    const text = this.tags?.join()
    if (text === undefined || text === (profile.value?.tag ?? '')) return true
    try {
      await editProfile('tag', text)
      return true
    } catch (error) {
      if (error instanceof TransportFailure)
        return Popup.showCommonConfirmPopup('标签没有保存', '网络连接失败,要放弃这次修改吗?', {
          confirmText: '放弃',
        })
      tellFailure(error)
      return false
    }
  }
}

/** The user chooses up to ten tags. They are saved when he leaves. */
export default observer(function TagSetting({ close }: PageProps) {
  const { tags, toggle, quit, load } = useScreen(() => new TagSettingState())
  const [leave] = useRunning(async () => {
    if (await quit()) close()
  })
  useBackKey(() => {
    leave()
    return true
  })
  return (
    <>
      <AppBar title={`我的标签(${tags?.length ?? 0}/${MOST})`} onBack={() => leave()} />
      {tags ? (
        <PageBody>
          <div className={styles.tags}>
            {ProfileTagData.all.map((text, index) => (
              <button
                key={index}
                type="button"
                className={cx(styles.tag, tags.includes(index + 1) && styles.chosen)}
                aria-pressed={tags.includes(index + 1)}
                onClick={() => toggle(index + 1)}
              >
                {text}
              </button>
            ))}
          </div>
        </PageBody>
      ) : (
        <LoadingPage onRetry={profile.hasFailed ? () => void load() : undefined} />
      )}
    </>
  )
})
