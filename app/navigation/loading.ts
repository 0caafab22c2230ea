import { makeAutoObservable, observable } from 'mobx'
import type { Layer } from './layers'

/** The sign that covers the screen while the user has to wait for something. `whileLoading` shows and removes it. */
export class LoadingSign {
  /** Whether the user has hidden the sign with the back key, and no longer waits. */
  isAside = false

  constructor(
    readonly desc: string,
    /** The page on which the user began the action. When that page closes, the sign disappears. */
    readonly page: Layer | null,
  ) {
    makeAutoObservable(this, { page: false })
  }

  putAside(): void {
    this.isAside = true
  }
}

/** The signs of everything that is running. `layers.loadingSign` chooses the one that is shown. */
export const loadingSigns = observable<LoadingSign>([], { deep: false })
