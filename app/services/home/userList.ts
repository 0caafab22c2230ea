import type { NearItem, RecommendItem } from '@contract/records/discovery'
import { makeAutoObservable } from 'mobx'
import { byPageNumber, PagedList } from '@/core/pagedList'

const PAGE_LENGTH = 10

/** A person in a list. Only the list of people near the user has the distance. */
export type ListedUser = RecommendItem & Partial<Pick<NearItem, 'distance'>>

type Fetch = (page: number, birth: number) => Promise<{ list: ListedUser[] }>

/** A list of people in the chosen age range. A range is a position in `PersonInformation.screenAge`. */
export class UserList {
  readonly people: PagedList<ListedUser>
  /** The range that was last requested, and the range of the people in the list; -1 if there is none yet. */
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

  /** Whether people of another age range are being loaded. */
  get isChanging(): boolean {
    return this.people.isLoading && this.askedRange !== this.shownRange
  }

  /** The list comes into view, or the user chooses another range: loads the list, unless it has that range already. */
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
