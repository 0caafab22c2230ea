import { when } from 'mobx'
import { Declined } from '@/core/net/failures'
import { loading } from '@/navigation/loading'
import { Popup } from '@/navigation/popup'

/**
 * Waits for something under a loading sign. Whoever puts the sign aside with the back key does not want it any more:
 * this fails with `Declined` at once, however long the answer takes.
 */
export async function underSign<T>(desc: string, work: Promise<T>): Promise<T> {
  Popup.showLoading(desc)
  const left = when(() => loading.desc === null).then(() => {
    throw new Declined(desc)
  })
  try {
    return await Promise.race([work, left])
  } finally {
    Popup.closeLoading()
  }
}
