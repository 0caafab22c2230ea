import type { UserIdentify } from '@contract/records/media'
import type { ReactNode } from 'react'
import { AuthenticationData } from '@/services/verify/authenticationData'
import { AppBar } from '@/ui/AppBar'
import { HeldView } from '@/ui/HeldView'

interface Props {
  title: string
  close: () => void
  children: (checks: UserIdentify) => ReactNode
}

/** A page that shows the states of checks. It is redrawn when a state changes. */
export const ChecksPage = ({ title, close, children }: Props) => (
  <>
    <AppBar title={title} onBack={() => close()} />
    <HeldView held={AuthenticationData}>{children}</HeldView>
  </>
)
