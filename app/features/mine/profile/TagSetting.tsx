import { MOST_TAGS } from '@contract/limits'
import { makeAutoObservable } from 'mobx'
import { Declined, TransportFailure } from '@/core/net/failures'
import { ProfileTagData } from '@/core/profileTagData'
import { Popup } from '@/navigation/popup'
import type { PageProps } from '@/navigation/routeTable'
import { unlessCancelled } from '@/navigation/whileLoading'
import { Begun } from '@/services/begun'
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

const { profile } = UserProfileData

interface Choice {
  /** Numbers of the chosen tags, counted from 1, in the order in which they were chosen. */
  tags: number[]
  /** The server's tags when this choice was made. If they differ now, another window has changed them. */
  stored: string
}

const begun = new Begun<Choice | null>(null)

class TagSettingState {
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** The chosen tags; null until the profile is loaded. */
  get tags(): number[] | null {
    return this.#choice?.tags ?? (profile.value && ProfileTagData.formatTag(this.#stored))
  }

  start(): void {
    profile.look()
  }

  /** Also saves the choice: a call may have closed the page without `quit`. */
  dispose(): void {
    this.save().catch(tellFailure)
  }

  toggle(tag: number): void {
    const { tags } = this
    if (!tags || begun.isRunning) return
    const others = tags.filter((other) => other !== tag)
    const isChosen = others.length < tags.length
    if (isChosen || tags.length < MOST_TAGS)
      begun.write({ tags: isChosen ? others : [...tags, tag], stored: this.#stored })
  }

  async save(): Promise<void> {
    const choice = this.#choice
    if (!choice || choice.tags.join() === choice.stored) return begun.forget()
    await begun.handIn(() => editProfile('tag', choice.tags.join()))
  }

  /** Saves the choice. False if the page has to stay open, since the choice is neither saved nor given up. */
  async quit(): Promise<boolean> {
    try {
      await unlessCancelled('保存中', this.save)
      return true
    } catch (error) {
      // The user did not want to wait: saving goes on in the background.
      if (error instanceof Declined) return true
      if (!(error instanceof TransportFailure)) {
        tellFailure(error)
        return false
      }
      const isGivenUp = await Popup.showCommonConfirmPopup('标签没有保存', '网络连接失败,要放弃这次修改吗?', {
        confirmText: '放弃',
      })
      if (isGivenUp) begun.forget()
      return isGivenUp
    }
  }

  get #stored(): string {
    return profile.value?.tag ?? ''
  }

  get #choice(): Choice | null {
    return begun.value?.stored === this.#stored ? begun.value : null
  }
}

/** Lets the user choose up to ten tags. They are saved when the page closes. */
export default observer(function TagSetting({ close }: PageProps) {
  const { tags, toggle, quit } = useScreen(() => new TagSettingState())
  const [leave] = useRunning(async () => {
    if (await quit()) close()
  })
  useBackKey(() => {
    leave()
    return true
  })
  return (
    <>
      <AppBar title={`我的标签(${tags?.length ?? 0}/${MOST_TAGS})`} onBack={() => leave()} />
      {tags ? (
        <PageBody>
          <div className={styles.tags}>
            {ProfileTagData.all.map((text, index) => (
              <button
                key={index}
                type="button"
                className={cx(styles.tag, tags.includes(index + 1) && styles.chosen)}
                aria-pressed={tags.includes(index + 1)}
                disabled={begun.isRunning}
                onClick={() => toggle(index + 1)}
              >
                {text}
              </button>
            ))}
          </div>
        </PageBody>
      ) : (
        <LoadingPage onRetry={profile.hasFailed ? profile.look : undefined} />
      )}
    </>
  )
})
