import type { SuperInviteDayTotalProfitItem, SuperInviteStatisticsReq } from '@contract/records/agency'
import type { DataExport } from '@contract/records/common'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { byPageNumber, PagedList } from '@/core/pagedList'
import { formatDate, parseTime } from '@/core/time'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { type DateRange, nameOf, objectionTo } from '@/services/agency/dateRange'
import { exportExcel } from '@/services/agency/exportExcel'
import { SuperInvite } from '@/services/agency/superInvite'
import { closeKeyboard } from '@/ui/closeKeyboard'

const PAGE_LENGTH = 15

interface Source<Row> {
  /** Id of the agent whose members the statistics are about; 0 for the user. */
  id: number
  keyOf(row: Row): number | string
  ask(question: SuperInviteStatisticsReq): Promise<{
    list: Row[]
    total_data: SuperInviteDayTotalProfitItem | null
  }>
  askForExport(question: SuperInviteStatisticsReq): Promise<DataExport>
  /** The text of a loading sign that is shown during an export. Without it, there is no sign. */
  exportSign?: string
}

/** Statistics for a range of days, as a list and as a spreadsheet. New dates apply from the next query or export. */
export class StatisticsState<Row> {
  range: DateRange
  /** The user number of the only member to show; empty for all members. */
  showNumber = ''
  /** The rows of the latest query. Each query has its own list, so late replies to earlier queries are not shown. */
  list: PagedList<Row>
  totals: SuperInviteDayTotalProfitItem | null = null
  isExporting = false
  /** Number of the next page of rows. Requests for an export contain it, too, but the server then sends all rows. */
  #page = 1
  /** Counts the exports. Only the result of the latest export is used, and none after the page has closed. */
  #exports = 0
  readonly #source: Source<Row>

  constructor(source: Source<Row>) {
    this.#source = source
    const today = formatDate(new Date())
    this.range = { start: today, end: today }
    this.list = this.#newList()
    makeAutoObservable(this, { list: observableRef, totals: observableRef }, { autoBind: true })
  }

  start(): void {
    void this.list.refresh()
  }

  dispose(): void {
    this.#exports++
  }

  query(): void {
    closeKeyboard()
    if (!this.#isSound()) return
    this.list = this.#newList()
    void this.list.refresh()
  }

  async choose(side: keyof DateRange): Promise<void> {
    const day = await Popup.showDatePicker(parseTime(this.range[side])!)
    if (day) this.range = { ...this.range, [side]: formatDate(day) }
  }

  async export(): Promise<void> {
    closeKeyboard()
    if (!this.#isSound()) return
    const { askForExport, exportSign } = this.#source
    const name = nameOf(this.range)
    const round = ++this.#exports
    const isWanted = () => round === this.#exports
    this.isExporting = true
    const ask = () => askForExport({ ...this.#question, page: this.#page })
    await exportExcel(name, ask, { isWanted, sign: exportSign })
    if (isWanted()) runInAction(() => (this.isExporting = false))
  }

  get #question(): Omit<SuperInviteStatisticsReq, 'page'> {
    return {
      start_time: this.range.start,
      end_time: this.range.end,
      id: this.#source.id,
      type: SuperInvite.statType,
      show_number: this.showNumber,
    }
  }

  #isSound(): boolean {
    const objection = objectionTo(this.range)
    if (objection) Toast.show(objection)
    return !objection
  }

  #newList(): PagedList<Row> {
    const question = this.#question
    const { ask, keyOf } = this.#source
    this.#page = 1
    const list: PagedList<Row> = new PagedList({
      keyOf,
      load: byPageNumber(PAGE_LENGTH, async (page) => {
        const { list: rows, total_data } = await ask({ ...question, page })
        if (this.list === list) this.#take(page, total_data)
        return rows
      }),
    })
    return list
  }

  #take(page: number, totals: SuperInviteDayTotalProfitItem | null): void {
    this.#page = page + 1
    if (totals) runInAction(() => (this.totals = totals))
  }
}
