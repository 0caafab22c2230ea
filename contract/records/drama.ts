import { bool, type Infer, int, list, opt, record, str } from '../codec'
import { AppoReq } from './match'

export const DramaReq = AppoReq
export type DramaReq = AppoReq

export const DramaItem = record({
  id: int,
  name: str,
  code: str, // folder of the episodes' files
  cover: str,
  desc: str,
  limit_num: int, // last free episode
  num: int, // episodes so far
  user_id: int,
  show_number: str,
  nickname: str,
  avatar: str,
  sex: int,
  episodes: int, // in the watch history: the episode reached
  isHistory: opt(bool),
})
export type DramaItem = Infer<typeof DramaItem>

export const DramaRsp = record({ list: list(DramaItem) })
export type DramaRsp = Infer<typeof DramaRsp>

export const DramaReportReq = record({ short_player_id: int, episodes: int })
export type DramaReportReq = Infer<typeof DramaReportReq>
