import type { DramaItem } from '@contract/records/drama'
import { makeAutoObservable, reaction } from 'mobx'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { DramaManager } from './dramaManager'

/** One of the dramas that the user swipes through: which episode plays, and what comes after it. */
export class DramaPlayer {
  /** Grows with each start of an episode. Each start gets a new video element, even for the same episode. */
  round = 0
  isReady = false
  /** The episode for members at which the user was stopped. It plays as soon as the user becomes a member. */
  heldBack: number | null = null
  #isOffering = false
  #stop = () => {}

  constructor(readonly drama: DramaItem) {
    makeAutoObservable(this, { drama: false }, { autoBind: true })
  }

  start(): void {
    this.#stop = reaction(
      () => UserModel.isVP(),
      () => this.heldBack !== null && this.isOpen(this.heldBack) && this.play(this.heldBack),
    )
  }

  dispose(): void {
    this.#stop()
  }

  /** The episode that the user has reached, perhaps on another page or in another window that shows the same drama. */
  get episode(): number {
    return DramaManager.getDramaLocalRecord(this.drama.id).curEpisode
  }

  get address(): string {
    return `${SystemConfig.getDramaPreUrl}${this.drama.code}/${this.episode}.mp4`
  }

  /** The first episodes are open to everybody, the others to members. */
  isOpen(episode: number): boolean {
    return episode <= this.drama.limit_num || UserModel.isVP()
  }

  /** Whether the user may watch this episode. If not, a popup offers the membership. */
  checkCanPlay(episode: number): boolean {
    if (this.isOpen(episode)) return true
    // The current episode may end while the popup is open. That opens no second one.
    if (this.#isOffering) return false
    this.heldBack = episode
    this.#isOffering = true
    void Popup.showVPRequiredBS().finally(() => (this.#isOffering = false))
    return false
  }

  play(episode: number): void {
    if (!this.checkCanPlay(episode)) return
    // An episode that begins by itself while the popup is open does not replace the user's choice.
    if (!this.#isOffering) this.heldBack = null
    this.isReady = false
    this.round++
    DramaManager.setDramaLocalRecord(this.drama.id, episode)
  }

  /** Plays the next episode. The last one is repeated. */
  nextEpisode(): void {
    this.play(Math.min(this.episode + 1, this.drama.num))
  }

  /** Plays the previous episode. */
  lastEpisode(): void {
    this.play(Math.max(this.episode - 1, 1))
  }

  /**
   * Runs when the drama comes on the screen or leaves it. Offers the membership if the user needs it to go on watching.
   */
  show(isShown: boolean): void {
    if (isShown) this.checkCanPlay(this.episode)
    else this.heldBack = null
  }

  finish(): void {
    void Net.dramaReport({ short_player_id: this.drama.id, episodes: this.episode })
    this.nextEpisode()
  }

  async openEpisodeList(): Promise<void> {
    const episode = await Popup.showDramaEpisodeBS(this.drama)
    if (episode !== undefined) this.play(episode)
  }
}
