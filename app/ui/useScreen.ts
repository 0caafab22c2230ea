import { useLayoutEffect, useState } from 'react'

interface Screen {
  /** The page has opened, but is not painted yet: load data, listen to events. */
  start?(): void
  /** The page has closed: stop everything that was started. */
  dispose?(): void
}

/** Makes the state of a page or popup, and calls its `start` and `dispose` when the page opens and closes. */
export function useScreen<S extends object>(make: () => S & Screen): S {
  const [screen] = useState(make)
  // A layout effect runs before the page is painted, so that its requests are sent as early as possible.
  useLayoutEffect(() => {
    screen.start?.()
    return () => screen.dispose?.()
  }, [screen])
  return screen
}
