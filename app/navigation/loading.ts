import { makeAutoObservable, observable } from 'mobx'
import type { Layer } from './layers'

/** The sign that covers the screen while the user has to wait for something. `whileLoading` shows and removes it. */
export class LoadingSign {
  /** The back key has put it aside: the user does not wait any longer. */
  isAside = false

  constructor(
    readonly desc: string,
    /** The page on which the sign was shown first. When that page closes, the sign disappears. */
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
