/*
 * Shows a strip of thumbnails under a title with an arrow. A tap on a thumbnail opens the viewer
 * with the complete list and the tapped position, while the arrow opens the posts of `userId`.
 */
import { Navigator } from '@/navigation/navigator'
import { Icon } from '@/ui/Icon'
import { KivImg } from '@/ui/KivImg'
import styles from './PersonalPageSocial.module.css'
import { Section } from './Section'

/** Pictures from the latest posts of the person. */
export function PersonalPageSocial({ userId, pictures }: { userId: number; pictures: string[] }) {
  const all = (
    <button
      type="button"
      className={styles.all}
      aria-label="全部动态"
      onClick={() => void Navigator.push('SOCIAL_USER', userId)}
    >
      <Icon name="arrow_right" size={18} />
    </button>
  )
  // Positions serve as keys, so the same address may occur twice without a clash.
  return (
    <Section title="最近动态" action={all}>
      <div className={styles.pictures}>
        {pictures.map((url, index) => (
          <KivImg
            key={index}
            url={url}
            width={74}
            height={74}
            radius={10}
            onTap={() => void Navigator.push('IMAGE_VIEWER', { index, urls: pictures })}
          />
        ))}
      </div>
    </Section>
  )
}
