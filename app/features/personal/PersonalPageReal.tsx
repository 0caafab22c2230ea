/*
 * Turns three fields of the user record into a list of marks. One table drives the rendering, so
 * the text, image and style of a mark all follow from its `isVerified`.
 */
import { PASSED } from '@contract/codes'
import type { ToUserInfo } from '@contract/records/otherUser'
import { cx } from '@/ui/cx'
import { picture } from '@/ui/picture'
import styles from './PersonalPageReal.module.css'
import { Section } from './Section'

/**
 * Works the other way round from `PASSED`: this value means unverified, and other values count as
 * verified.
 */
const NO_PHONE = 1

/** Which checks the person has passed: phone number, face and name. */
export function PersonalPageReal({ user }: { user: ToUserInfo }) {
  // `image` is the key and part of the file name: a verified phone shows `homePage/phone_2`, an
  // unverified one `homePage/phone_1`.
  const marks = [
    { name: '手机', image: 'phone', isVerified: user.phone !== NO_PHONE },
    { name: '真人', image: 'real_person', isVerified: user.real_person_auth === PASSED },
    { name: '实名', image: 'real_name', isVerified: user.real_name_auth === PASSED },
  ]
  return (
    <Section title="认证信息">
      <ul className={styles.marks}>
        {marks.map(({ name, image, isVerified }) => (
          <li key={image} className={cx(styles.mark, isVerified && styles.verified)}>
            <img src={picture(`homePage/${image}_${isVerified ? 2 : 1}`)} alt="" />
            {`${name}${isVerified ? '已' : '未'}认证`}
          </li>
        ))}
      </ul>
    </Section>
  )
}
