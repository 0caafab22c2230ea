import { ProfileTagData } from '@/core/profileTagData'
import styles from './ProfileTags.module.css'

/** The tags that a person has chosen. `tag` has their numbers, such as "3,17,42". */
export const ProfileTags = ({ tag }: { tag: string }) => (
  <div className={styles.tags}>
    {ProfileTagData.formatTag(tag).map((number) => (
      <span key={number} className={styles.tag} style={{ color: ProfileTagData.getColor(number - 1) }}>
        {ProfileTagData.getOnes(number - 1)}
      </span>
    ))}
  </div>
)
