import { when } from 'mobx'
import { Declined } from '@/core/net/failures'
import { layers } from './layers'
import { LoadingSign, loadingSigns } from './loading'

/**
 * Shows the loading sign until `run` has ended. The back key hides the sign, but does not stop `run`, which can see
 * from `sign.isAside` that the user no longer waits.
 */
export async function whileLoading<T>(desc: string, run: (sign: LoadingSign) => Promise<T>): Promise<T> {
  const sign = new LoadingSign(desc, layers.usedPage)
  loadingSigns.push(sign)
  try {
    return await run(sign)
  } finally {
    loadingSigns.remove(sign)
  }
}

/** Like `whileLoading`, but fails with `Declined` as soon as the user presses the back key. `run` itself goes on. */
export const unlessCancelled = <T>(desc: string, run: () => Promise<T>): Promise<T> =>
  whileLoading(desc, (sign) => {
    const cancelled = when(() => sign.isAside).then(() => {
      throw new Declined(desc)
    })
    return Promise.race([run(), cancelled])
  })
