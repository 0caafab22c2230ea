import { type CallType, MALE, VIDEO } from '@contract/codes'
import type { SendOptions } from '@contract/endpoint'
import { makeAutoObservable, reaction } from 'mobx'
import { atLogout } from '@/core/account'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { whenInUse } from '@/platform/lifecycle'
import { Net } from '../net'
import { Search } from './search'
import { tellCallFailure } from '../call/tellCallFailure'

const AWAY = 20_000

export const matchPageOf = (type: CallType) => (type === VIDEO ? 'GRAB_CHAT_VIDEO' : 'GRAB_CHAT_VOICE')

const isMatchPageOpen = () => Navigator.isOpen('GRAB_CHAT_VIDEO') || Navigator.isOpen('GRAB_CHAT_VOICE')

/** The wait for a random match: a man looks for a woman, a woman for a man. */
class GrabChatManagerService {
  /** Whether the camera and the microphone are on when the matched call begins. The match pages have the switches. */
  isCameraOn = true
  isMicrophoneOn = true
  /** The type of match that a man has announced to the server, before he starts the search. */
  #announced: CallType | null = null
  readonly #search = new Search<{ type: CallType }>({
    start: ({ type }, options) => this.#start(type, options),
    heartbeat: Net.grabHeart,
    close: Net.grabClose,
    onRefusal(error) {
      tellCallFailure(error)
      EventManager.emit('GRAB_MATCH_STOP')
    },
    away: AWAY,
    onAway: () => whenInUse(() => Toast.show('离开时间较长,匹配已结束', 'center')),
  })

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
    atLogout(() => (this.#announced = null))
    reaction(
      () => this.type !== null || isMatchPageOpen(),
      (isInUse) => isInUse || Object.assign(this, { isCameraOn: true, isMicrophoneOn: true }),
    )
  }

  /** The type of match that the user is waiting for, set as soon as the user starts the wait. Null if there is none. */
  get type(): CallType | null {
    return this.#search.target?.type ?? null
  }

  /** Whether the wait goes on while its page is closed or covered. A small window then shows it. */
  get isInBackground(): boolean {
    return this.type !== null && Navigator.topName !== matchPageOf(this.type)
  }

  /** Whether the user is already waiting for a match of the other type. If so, a toast says it. */
  isTaken(type: CallType): boolean {
    if (this.type === null || this.type === type) return false
    Toast.show('正在匹配中哦~', 'bottom')
    return true
  }

  /** Announces to the server that a man may soon start a search, since he has opened the match page. */
  announce(type: CallType): void {
    if (Global.sex !== MALE || this.type !== null) return
    this.#announced = type
    this.#search.inTurn((options) => Net.grabMaleWait({ type }, options)).catch(() => {})
  }

  /** Starts the wait, unless it is running. Fails if the server refuses or does not answer. */
  async match(type: CallType): Promise<void> {
    if (this.type !== type) await this.#search.start({ type })
  }

  /** Ends the wait, or takes back its announcement. */
  end(): void {
    const type = this.#announced
    this.#announced = null
    if (this.type !== null) this.#search.end()
    else if (type !== null) this.#search.inTurn((options) => Net.grabClose({ type }, options)).catch(() => {})
  }

  /** Shows the page of the match that the user is waiting for. */
  openPage(): void {
    if (this.type !== null) Navigator.backTo(matchPageOf(this.type))
  }

  async #start(type: CallType, options: SendOptions): Promise<void> {
    if (Global.sex !== MALE) return void (await Net.grabFemaleWait({ type }, options))
    if (this.#announced !== type) await Net.grabMaleWait({ type }, options)
    this.#announced = null
    await Net.grabMatch({ type }, options)
  }
}

export const GrabChatManager = new GrabChatManagerService()
