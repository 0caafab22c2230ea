import { cx } from '@/ui/cx'
import styles from './RowSkeleton.module.css'

/** The CSS class that fills an empty space with grey rows. */
export const skeleton = styles.rows

/** Shown until the first rows are loaded. */
export const RowSkeleton = () => <div className={cx(skeleton, styles.first)} aria-label="加载中" />
