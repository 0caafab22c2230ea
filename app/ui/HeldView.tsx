import type { ReactNode } from 'react'
import type { Held } from '@/core/held'
import { LoadingPage } from './LoadingPage'
import { observer } from './observer'
import { useScreen } from './useScreen'

interface Props<T> {
  held: Held<T>
  children: (value: T) => ReactNode
}

/** Draws data of the server as soon as it has loaded; before that a loading sign, or a retry button after a failure. */
export const HeldView = observer(function HeldView<T>({ held, children }: Props<T>) {
  const { value, hasFailed, look } = held
  useScreen(() => ({ start: look }))
  return value === null ? <LoadingPage onRetry={hasFailed ? look : undefined} /> : children(value)
}) as <T>(props: Props<T>) => ReactNode
