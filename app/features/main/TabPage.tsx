import { type ComponentType, useEffect, useState } from 'react'
import type { Door } from '@/navigation/door'
import { restartIfOutdated } from '@/services/main/restart'
import { KeptTab } from '@/ui/KeptTab'
import { LoadingPage } from '@/ui/LoadingPage'
import { picture } from '@/ui/picture'
import { ErrorBoundary } from '@/ui/shell/ErrorBoundary'
import styles from './TabPage.module.css'

function Loaded({ door }: { door: Door<object> }) {
  const [Page, setPage] = useState<ComponentType<object> | null>(() => door.component)
  const [attempt, setAttempt] = useState(1)
  const [failed, setFailed] = useState(0)
  useEffect(() => {
    door.load().then(
      (page) => setPage(() => page),
      () => {
        setFailed(attempt)
        if (attempt > 1) void restartIfOutdated()
      },
    )
  }, [door, attempt])
  if (Page) return <Page />
  if (failed < attempt) return null
  return <LoadingPage onRetry={() => setAttempt(attempt + 1)} />
}

/** The page of one tab of the main frame. */
export const TabPage = ({ page, isShown }: { page: Door<object>; isShown: boolean }) => (
  <KeptTab
    isShown={isShown}
    className={styles.page}
    style={{ backgroundImage: `url(${picture('common/backgroup')})` }}
  >
    <ErrorBoundary>
      <Loaded door={page} />
    </ErrorBoundary>
  </KeptTab>
)
