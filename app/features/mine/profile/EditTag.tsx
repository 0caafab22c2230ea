import { MOST_TAGS } from '@contract/limits'
import { ProfileTagData } from '@/core/profileTagData'
import { Navigator } from '@/navigation/navigator'
import { UserProfileData } from '@/services/mine/userProfileData'
import { Icon } from '@/ui/Icon'
import { observer } from '@/ui/observer'
import { ProfileTags } from '@/ui/ProfileTags'
import styles from './EditTag.module.css'
import { EditTitle } from './EditTitle'

/** The tags that the user has chosen. A tap on the title opens the page where they are changed. */
export const EditTag = observer(function EditTag() {
  const tag = UserProfileData.profile.value?.tag ?? ''
  return (
    <section>
      <button type="button" className={styles.head} onClick={() => void Navigator.push('TAG_SETTING')}>
        <EditTitle note={`(${ProfileTagData.formatTag(tag).length}/${MOST_TAGS})`}>我的标签</EditTitle>
        <Icon name="arrow_right" size={14} />
      </button>
      <ProfileTags tag={tag} />
    </section>
  )
})
