import styles from './WaterRipple.module.css'

/** Rings that grow from the centre of their surroundings and fade, without end. */
export const WaterRipple = () => (
  <span className={styles.ripple} aria-hidden="true">
    <i />
    <i />
    <i />
    <i />
  </span>
)
