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
  /** In the order in which they were chosen. */
  tags: number[]
  /** What was stored by then. Where that has changed, the user has chosen anew in another window. */
  stored: string
}

const begun = new Begun<Choice | null>(null)

class TagSettingState {
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Null until the stored ones are here. */
  get tags(): number[] | null {
    return this.#choice?.tags ?? (profile.value && ProfileTagData.formatTag(this.#stored))
  }

  start(): void {
    profile.look()
  }

  /** The page has gone, maybe with a call: its choice is saved all the same. */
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

  /** Saves the choice. False when the user has to stay, since that failed and he does not want to lose it. */
  async quit(): Promise<boolean> {
    try {
      await unlessCancelled('保存中', this.save)
      return true
    } catch (error) {
      // He does not wait: it is saved without him.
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

/** The user chooses up to ten tags. They are saved when he leaves. */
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
