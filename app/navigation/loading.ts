import { makeAutoObservable, observable } from 'mobx'
import type { Layer } from './layers'

/** The modal sign over everything while something long runs. It belongs to whoever has raised it, with `whileLoading`. */
export class LoadingSign {
  /** The back key has put it aside: the user does not wait any longer. */
  isAside = false

  constructor(
    readonly desc: string,
    /** The page that it was raised on. It goes with that. */
    readonly page: Layer | null,
  ) {
    makeAutoObservable(this, { page: false })
  }

  putAside(): void {
    this.isAside = true
  }
}

/** Those that are up. The last one is shown. */
export const loadingSigns = observable<LoadingSign>([], { deep: false })
