import { useLayoutEffect, useState } from 'react'

interface Screen {
  /** The page is on the screen: load, listen. */
  start?(): void
  /** The page is gone: everything that it started stops. */
  dispose?(): void
}

/** Makes the state of a screen, starts it with the page and disposes of it with the page. */
export function useScreen<S extends object>(make: () => S & Screen): S {
  const [screen] = useState(make)
  // Before the page is painted: what it asks the server for is on its way meanwhile.
  useLayoutEffect(() => {
    screen.start?.()
    return () => screen.dispose?.()
  }, [screen])
  return screen
}
