import type { ReactNode } from 'react'
import type { Held } from '@/core/held'
import { LoadingPage } from './LoadingPage'
import { observer } from './observer'
import { useScreen } from './useScreen'

interface Props<T> {
  held: Held<T>
  children: (value: T) => ReactNode
}

/** Shows something that the server tells, once it has come, and offers another try when it could not be had. */
export const HeldView = observer(function HeldView<T>({ held, children }: Props<T>) {
  const { value, hasFailed, look } = held
  useScreen(() => ({ start: look }))
  return value === null ? <LoadingPage onRetry={hasFailed ? look : undefined} /> : children(value)
}) as <T>(props: Props<T>) => ReactNode
