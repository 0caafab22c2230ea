import { when } from 'mobx'
import { Declined } from '@/core/net/failures'
import { layers } from './layers'
import { LoadingSign, loadingSigns } from './loading'

/**
 * Shows the loading sign while something runs. The back key puts the sign aside, but what runs goes on: it may ask the
 * sign whether the user still waits.
 */
export async function whileLoading<T>(desc: string, run: (sign: LoadingSign) => Promise<T>): Promise<T> {
  const sign = new LoadingSign(desc, layers.topPage)
  loadingSigns.push(sign)
  try {
    return await run(sign)
  } finally {
    loadingSigns.remove(sign)
  }
}

/** The same for what the back key cancels: then this fails with `Declined`, however long the answer takes. */
export const unlessCancelled = <T>(desc: string, run: () => Promise<T>): Promise<T> =>
  whileLoading(desc, (sign) => {
    const cancelled = when(() => sign.isAside).then(() => {
      throw new Declined(desc)
    })
    return Promise.race([run(), cancelled])
  })
