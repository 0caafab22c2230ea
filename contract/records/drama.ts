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
  limit_num: int, // the last episode that is free for everybody; later ones are only for VIP
  num: int, // episodes so far
  user_id: int, // the publisher
  show_number: str,
  nickname: str,
  avatar: str,
  sex: int,
  episodes: int, // in the list of watched dramas, the last episode that the user has watched; else 0
  isHistory: opt(bool),
})
export type DramaItem = Infer<typeof DramaItem>

export const DramaRsp = record({ list: list(DramaItem) })
export type DramaRsp = Infer<typeof DramaRsp>

/** The user has watched an episode to its end. `episodes` is its number. */
export const DramaReportReq = record({ short_player_id: int, episodes: int })
export type DramaReportReq = Infer<typeof DramaReportReq>
