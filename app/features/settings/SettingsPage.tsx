import type { ReactNode } from 'react'
import { AppBar } from '@/ui/AppBar'
import { PageBody } from '@/ui/PageBody'
import styles from './SettingsPage.module.css'

interface Props {
  title?: string
  onBack: () => void
  children?: ReactNode
}

/** The frame of a settings page: the title bar, and the content below it. */
export const SettingsPage = ({ title, onBack, children }: Props) => (
  <>
    <AppBar title={title} onBack={onBack} />
    <PageBody className={styles.page}>{children}</PageBody>
  </>
)
