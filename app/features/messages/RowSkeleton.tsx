import { cx } from '@/ui/cx'
import styles from './RowSkeleton.module.css'

/** Where rows will come. */
export const skeleton = styles.rows

/** Stands in place of the first rows until they come. */
export const RowSkeleton = () => <div className={cx(skeleton, styles.first)} aria-label="加载中" />
