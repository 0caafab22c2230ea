import { picture } from './picture'
import styles from './PhoneRinging.module.css'

/** A white telephone that shakes as if it were ringing. */
export const PhoneRinging = () => <img className={styles.phone} src={picture('friend/phone')} alt="" />
