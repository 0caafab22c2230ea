import { picture } from '@/ui/picture'
import styles from './CallStarBg.module.css'

/** The night sky behind a voice call that rings. */
export const CallStarBg = () => <img className={styles.sky} src={picture('grabChat/background')} alt="" />
