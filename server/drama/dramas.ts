import type { DramaItem } from '@contract/records/drama'
import { type Account, isOfficial } from '../account'
import { DRAMAS_ROOT } from './files'
import type { World } from '../world'
import { type Play, plays } from './plays'

/** The short dramas, and who has watched which. */
export class Dramas {
  /** User id -> drama -> the episode that the user has finished most recently. The drama watched last comes last. */
  readonly #watched = new Map<number, Map<Play, number>>()

  constructor(private readonly world: World) {}

  get all(): DramaItem[] {
    return plays.map((play) => this.#shown(play))
  }

  historyOf({ id }: Account): DramaItem[] {
    const watched = [...(this.#watched.get(id) ?? [])]
    return watched.toReversed().map(([play, episode]) => this.#shown(play, episode))
  }

  /** Notes that a user has watched an episode. False if there is no such episode. */
  watch(user: Account, id: number, episode: number): boolean {
    const play = plays[id - 1]
    if (!play || !(episode >= 1 && episode <= play.episodes.length)) return false
    const watched = this.#watched.get(user.id) ?? new Map<Play, number>()
    watched.delete(play)
    this.#watched.set(user.id, watched.set(play, episode))
    return true
  }

  /** Whether a file belongs to an episode that only members may see. */
  isForMembers(path: string): boolean {
    const [, code, episode] = /^(\w+)\/(\d+)\.mp4$/.exec(path) ?? []
    const play = plays.find((one) => one.code === code)
    return play !== undefined && Number(episode) > play.free
  }

  forget(userId: number): void {
    this.#watched.delete(userId)
  }

  #shown(play: Play, watched = 0): DramaItem {
    const { accounts } = this.world
    const publisher = accounts.get(play.publisher) ?? this.world.findAccount(isOfficial)!
    const { id, show_number, nickname, avatar, sex } = publisher
    return {
      id: plays.indexOf(play) + 1,
      name: play.name,
      code: play.code,
      cover: `${DRAMAS_ROOT}${play.code}/cover.webp`,
      desc: play.desc,
      limit_num: play.free,
      num: play.episodes.length,
      user_id: id,
      show_number,
      nickname,
      avatar,
      sex,
      episodes: watched,
      isHistory: null,
    }
  }
}
