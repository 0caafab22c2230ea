import styles from './AperturePainter.module.css'
import { picture } from './picture'

/** Rays that turn behind an award. As wide as their surroundings. */
export const AperturePainter = () => <img className={styles.halo} src={picture('system/award_bg')} alt="" />
