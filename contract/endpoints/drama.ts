/*
 * Declares the short drama calls, with a codec that gives the bare list from the server the object
 * shape callers use.
 */
import type { Codec } from '../codec'
import { bareList } from '../bareList'
import { endpoint, raw } from '../endpoint'
import { DramaItem, DramaReportReq, DramaReq, DramaRsp } from '../records/drama'

const bareDramas = bareList(DramaItem)
const dramas: Codec<DramaRsp> = {
  // `[a, b]` is read as `{ list: [a, b] }`, and `write` unwraps it again.
  read: (value) => ({ list: bareDramas.read(value) }),
  write: (value) => bareDramas.write(value.list),
}

export const drama = endpoint('/short_player', DramaReq, dramas)
export const dramaHistory = endpoint('/short_player/history', DramaReq, dramas)
export const dramaReport = endpoint('/short_player/report', DramaReportReq, raw, { once: true })
