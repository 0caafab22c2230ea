import styles from './Spinner.module.css'

/** Two dots that chase one another: the sign that something is loading. */
export const Spinner = () => <span className={styles.spinner} aria-hidden="true" />
