import styles from './AperturePainter.module.css'

/** Rays that turn slowly behind an award. As wide as its surroundings. */
export const AperturePainter = () => <div className={styles.halo} aria-hidden="true" />
