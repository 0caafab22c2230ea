/*
 * Loads the user's profile and media and lays out the sections of the editor. The page state keeps
 * no copy of the data: its flags are derived from the two shared stores. The avatar section shows
 * at once, while the others wait until both stores have a value.
 */
import { makeAutoObservable } from 'mobx'
import type { PageProps } from '@/navigation/routeTable'
import { VoicePlayer } from '@/services/media/voicePlayer'
import { UserProfileData } from '@/services/mine/userProfileData'
import { tellFailure } from '@/services/tellFailure'
import { AppBar } from '@/ui/AppBar'
import { LoadingPage } from '@/ui/LoadingPage'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { useScreen } from '@/ui/useScreen'
import { EditAlbum } from './EditAlbum'
import { EditBaseInfo } from './EditBaseInfo'
import { EditHead } from './EditHead'
import styles from './EditProfilePage.module.css'
import { EditTag } from './EditTag'
import { EditVoice } from './EditVoice'

const { profile, media } = UserProfileData

class EditProfileState {
  constructor() {
    // With `autoBind`, `load` keeps its `this` when the page destructures it from the state.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isLoaded(): boolean {
    return profile.value !== null && media.value !== null
  }

  get hasFailed(): boolean {
    // One failed store is enough to offer a retry, since the sections need both.
    return profile.hasFailed || media.hasFailed
  }

  start(): void {
    void this.load()
  }

  dispose(): void {
    // The player is shared and not owned by this page, so a voice started in the voice section has
    // to be stopped here.
    VoicePlayer.fprStop()
  }

  async load(): Promise<void> {
    try {
      // The order matters on failure: if the profile cannot be fetched, the media are not
      // requested, and a retry begins with the profile again.
      await profile.get()
      await media.get()
    } catch (error) {
      // If nothing is loaded yet, the page itself shows the failure.
      if (this.isLoaded) tellFailure(error)
    }
  }
}

/** The page on which users edit their profile. Each section saves its own changes. */
export default observer(function EditProfilePage({ close }: PageProps) {
  const { isLoaded, hasFailed, load } = useScreen(() => new EditProfileState())
  return (
    <>
      <AppBar title="编辑资料" onBack={() => close()} />
      <PageBody className={styles.page}>
        {isLoaded && <p className={styles.completion}>资料完成度{UserProfileData.getCompletionNumber()}%</p>}
        <EditHead />
        {isLoaded ? (
          <>
            <EditVoice />
            <EditAlbum />
            <EditBaseInfo />
            <EditTag />
          </>
        ) : (
          <LoadingPage onRetry={hasFailed ? () => void load() : undefined} />
        )}
      </PageBody>
    </>
  )
})
