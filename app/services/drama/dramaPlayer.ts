import type { DramaItem } from '@contract/records/drama'
import { makeAutoObservable, reaction } from 'mobx'
import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { UserModel } from '../mine/userModel'
import { Net } from '../net'
import { DramaManager } from './dramaManager'

/** One drama of the pager: which episode plays, and what comes after it. */
export class DramaPlayer {
  episode: number
  /** Counts the starts: each has a video of its own, also when the same episode starts again. */
  round = 0
  isReady = false
  /** An episode for members that the user has come to. It plays as soon as he is one. */
  heldBack: number | null = null
  #stop = () => {}

  constructor(readonly drama: DramaItem) {
    this.episode = DramaManager.getDramaLocalRecord(drama.id).curEpisode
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

  get address(): string {
    return `${SystemConfig.getDramaPreUrl}${this.drama.code}/${this.episode}.mp4`
  }

  /** The first episodes are open to everybody, the others to members. */
  isOpen(episode: number): boolean {
    return episode <= this.drama.limit_num || UserModel.isVP()
  }

  /** Stops the user at an episode for members. */
  checkCanPlay(episode: number): boolean {
    if (this.isOpen(episode)) return true
    this.heldBack = episode
    void Popup.showVPRequiredBS()
    return false
  }

  play(episode: number): void {
    if (!this.checkCanPlay(episode)) return
    this.heldBack = null
    this.isReady = false
    this.episode = episode
    this.round++
    DramaManager.setDramaLocalRecord(this.drama.id, episode)
  }

  /** After the last one it comes again. */
  nextEpisode(): void {
    this.play(Math.min(this.episode + 1, this.drama.num))
  }

  lastEpisode(): void {
    this.play(Math.max(this.episode - 1, 1))
  }

  /** The drama comes on the screen, or leaves it. */
  show(isShown: boolean): void {
    if (!isShown) {
      this.heldBack = null
      return
    }
    // Chosen from the history, the same drama may have gone on at another place of the pager.
    const { curEpisode } = DramaManager.getDramaLocalRecord(this.drama.id)
    if (curEpisode === this.episode) this.checkCanPlay(curEpisode)
    else this.play(curEpisode)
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
