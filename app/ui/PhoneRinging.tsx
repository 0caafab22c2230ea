import { picture } from './picture'
import styles from './PhoneRinging.module.css'

/** A white receiver that rings again and again. */
export const PhoneRinging = () => <img className={styles.phone} src={picture('friend/phone')} alt="" />
