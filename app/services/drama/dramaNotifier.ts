import type { DramaItem } from '@contract/records/drama'
import { makeAutoObservable, observableRef } from 'mobx'
import { atLogout } from '@/core/account'
import { DramaManager, PAGE_LENGTH } from './dramaManager'

/** The next page is loaded when at most this many dramas are left, the one on the screen included. */
const AHEAD = 2

interface Chosen {
  place: number
  drama: DramaItem
}

/** The dramas that the user swipes through, and which of them is on the screen. */
class DramaNotifierStore {
  /** The index of the drama that is on the screen. */
  shown = 0
  /**
   * A drama that the user has chosen from the history. Until the user swipes on, it is shown in place of the drama that
   * was on the screen. The list itself does not change.
   */
  chosen: Chosen | null = null

  constructor() {
    makeAutoObservable(this, { chosen: observableRef }, { autoBind: true })
  }

  get dramas(): DramaItem[] {
    const { items } = DramaManager.list
    return this.chosen ? items.toSpliced(this.chosen.place, 1, this.chosen.drama) : items
  }

  get curPage(): number {
    return this.shown
  }
  set curPage(place: number) {
    if (place !== this.shown) this.chosen = null
    this.shown = place
    const { length } = this.dramas
    if (length >= PAGE_LENGTH && length - place <= AHEAD) void DramaManager.list.more()
  }

  replaceDrama(drama: DramaItem): void {
    this.chosen = { place: this.shown, drama }
  }

  /** Loads the list again, and then shows it without the drama from the history. */
  async refresh(): Promise<void> {
    const { chosen } = this
    await DramaManager.list.refresh()
    if (this.chosen === chosen && !DramaManager.list.hasFailed) this.chosen = null
  }

  reset(): void {
    this.chosen = null
    this.shown = 0
  }
}

export const DramaNotifier = new DramaNotifierStore()

atLogout(DramaNotifier.reset)
