import { ProfileTagData } from '@/core/profileTagData'
import styles from './PersonalPageTag.module.css'
import { Section } from './Section'

/** The tags that the user has chosen for himself, by their numbers. */
export const PersonalPageTag = ({ tag }: { tag: string }) => (
  <Section title="兴趣爱好">
    <div className={styles.tags}>
      {ProfileTagData.formatTag(tag).map((number) => (
        <span key={number} className={styles.tag} style={{ color: ProfileTagData.getColor(number - 1) }}>
          {ProfileTagData.getOnes(number - 1)}
        </span>
      ))}
    </div>
  </Section>
)
