import type { UserIdentify } from '@contract/records/media'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { AuthenticationData } from '@/services/verify/authenticationData'
import { AppBar } from '@/ui/AppBar'
import { LoadingPage } from '@/ui/LoadingPage'
import { useScreen } from '@/ui/useScreen'

interface Props {
  title: string
  close: () => void
  children: (checks: UserIdentify) => ReactNode
}

/** A page that shows how checks stand: it changes by itself when they do. */
export const ChecksPage = observer(function ChecksPage({ title, close, children }: Props) {
  const { value, hasFailed } = AuthenticationData
  // The page itself tells of a failure.
  const load = () => void AuthenticationData.get().catch(() => {})
  useScreen(() => ({ start: load }))
  return (
    <>
      <AppBar title={title} onBack={() => close()} />
      {value ? children(value) : <LoadingPage onRetry={hasFailed ? load : undefined} />}
    </>
  )
})
