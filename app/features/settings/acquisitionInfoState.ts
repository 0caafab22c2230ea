import type { AcquisitionItem, AcquisitionRecordRsp } from '@contract/records/help'
import { makeAutoObservable, observableRef } from 'mobx'
import { acquisitionRecord, type Period } from '@/services/settings/acquisitionData'
import { tellFailure } from '@/services/tellFailure'

/** One kind of personal data, and how often it was used in a period. */
export class AcquisitionInfoState {
  period: Period = 1
  record: AcquisitionRecordRsp | null = null
  hasFailed = false
  /** The period that the record belongs to. */
  #shown: Period | null = null

  constructor(readonly item: AcquisitionItem) {
    makeAutoObservable(this, { record: observableRef, item: false }, { autoBind: true })
  }

  start(): void {
    void this.choose(this.period)
  }

  /** How often the data were used in a scene; null until the numbers of the chosen period are loaded. */
  countOf(scene: number): number | null {
    return this.record && this.#shown === this.period ? (this.record.list[scene] ?? 0) : null
  }

  /** Shows another period. If that fails, the previous one is shown again. */
  async choose(period: Period): Promise<void> {
    this.period = period
    this.hasFailed = false
    try {
      const record = await acquisitionRecord(this.item.id, period)
      if (period !== this.period) return
      this.#shown = period
      this.record = record
    } catch (error) {
      if (period !== this.period) return
      if (this.#shown === null) this.hasFailed = true
      else {
        this.period = this.#shown
        tellFailure(error)
      }
    }
  }
}
