import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { Held } from '@/services/held'
import { LoadingPage } from './LoadingPage'
import { useScreen } from './useScreen'

interface Props<T> {
  held: Held<T>
  children: (value: T) => ReactNode
}

/** Shows something that the server tells, once it has come, and offers another try when it could not be had. */
export const HeldView = observer(function HeldView<T>({ held, children }: Props<T>) {
  // The view itself tells of a failure.
  const load = () => void held.get().catch(() => {})
  useScreen(() => ({ start: load }))
  const { value, hasFailed } = held
  return value === null ? <LoadingPage onRetry={hasFailed ? load : undefined} /> : children(value)
}) as <T>(props: Props<T>) => ReactNode
