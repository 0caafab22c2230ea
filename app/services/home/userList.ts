import type { NearItem, RecommendItem } from '@contract/records/discovery'
import { makeAutoObservable } from 'mobx'
import { byPageNumber, PagedList } from '@/core/pagedList'

const PAGE_LENGTH = 10

/** Somebody on a card. Only the nearby list knows the distance. */
export type ListedUser = RecommendItem & Partial<Pick<NearItem, 'distance'>>

type Fetch = (page: number, birth: number) => Promise<{ list: ListedUser[] }>

/** One list of people, narrowed to the age range that is chosen for it: a position in `screenAge`. */
export class UserList {
  readonly people: PagedList<ListedUser>
  /** The range that was last asked for, and the one that the shown people belong to. */
  askedRange = -1
  shownRange = -1

  constructor(
    private readonly fetch: Fetch,
    readonly chosenRange: () => number,
  ) {
    this.people = new PagedList({
      keyOf: ({ id }) => id,
      load: byPageNumber(PAGE_LENGTH, (page) => this.load(page)),
    })
    makeAutoObservable<this, 'fetch'>(this, { people: false, fetch: false, chosenRange: false })
  }

  /** People of another range are on their way. */
  get isChanging(): boolean {
    return this.people.isLoading && this.askedRange !== this.shownRange
  }

  /** The list comes into view, or its range changes while it shows. */
  appear(): void {
    const held = this.people.isLoading ? this.askedRange : this.shownRange
    if (held !== this.chosenRange()) void this.people.refresh()
  }

  private async load(page: number): Promise<ListedUser[]> {
    if (page > 1) return (await this.fetch(page, this.shownRange + 1)).list
    const range = this.chosenRange()
    this.askedRange = range
    const { list } = await this.fetch(1, range + 1)
    if (range === this.askedRange) this.shownRange = range
    return list
  }
}
