import { when } from 'mobx'
import { Declined } from '@/core/net/failures'
import { loading } from '@/navigation/loading'
import { Popup } from '@/navigation/popup'

/** Shows the loading sign while something runs. The back key cancels the wait: then this fails with `Declined`. */
export async function whileLoading<T>(desc: string, work: Promise<T>): Promise<T> {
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
