import { observable } from 'mobx'

/** The streams of the voices that are being recorded. */
export const recordings = observable.set<MediaStream>([], { deep: false })
