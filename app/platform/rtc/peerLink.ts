import type { RtcSignal } from '@contract/relay'
import { ICE_SERVERS } from './settings'

/** Milliseconds after which an offer without an answer is sent again. */
const REPEAT = 1000
/** Milliseconds between two checks whether the peer is connected. If not, the connection is negotiated again. */
const PATIENCE = 4000

type Kind = 'audio' | 'video'
type Negotiation = Pick<RtcSignal, 'round' | 'description' | 'candidate'>

interface LinkEvents {
  /** Sends a signal to the peer. Has to resolve when the relay has accepted it, or when that has failed. */
  send(signal: Negotiation): Promise<unknown>
  track(track: MediaStreamTrack): void
  state(state: RTCPeerConnectionState): void
  /** The peer has sent a message with `tell`. */
  told(message: unknown): void
}

/**
 * The connection to the peer of a call. The caller makes all offers, so that two never cross. Sound and picture are
 * negotiated before any device is open, so that tracks can later come and go without a new negotiation.
 */
export class PeerLink {
  readonly #connection = new RTCPeerConnection({ iceServers: ICE_SERVERS, bundlePolicy: 'max-bundle' })
  readonly #channel = this.#connection.createDataChannel('state', { negotiated: true, id: 0 })
  readonly #tracks: Record<Kind, MediaStreamTrack | null> = { audio: null, video: null }
  /** Sound and picture are both sent as part of this stream, so that the peer's browser keeps them in sync. */
  readonly #stream = new MediaStream()
  /** Number of the newest offer. */
  #round = 0
  /**
   * The `#round` in which this side last sent an offer or answer. It contained the network addresses that were found so
   * far; addresses that are found later are sent one by one.
   */
  #described = 0
  #isOpen = false
  #told: unknown
  #work: Promise<void> = Promise.resolve()
  #repeat: ReturnType<typeof setTimeout> | undefined
  #watch: ReturnType<typeof setInterval> | undefined

  /** Prepares everything that needs neither a device nor the peer. */
  constructor(
    private readonly isOffering: boolean,
    kinds: Kind[],
    private readonly events: LinkEvents,
  ) {
    const connection = this.#connection
    connection.addEventListener('icecandidate', ({ candidate }) => {
      if (candidate && this.#described === this.#round) void this.#send({ candidate: candidate.toJSON() })
    })
    connection.addEventListener('track', ({ track }) => events.track(track))
    connection.addEventListener('connectionstatechange', () => this.#stateChanged())
    this.#channel.addEventListener('open', () => this.tell(this.#told))
    this.#channel.addEventListener('message', ({ data }) => events.told(JSON.parse(String(data))))
    if (!isOffering) return
    for (const kind of kinds) connection.addTransceiver(kind, { streams: [this.#stream] })
    this.#do(() => this.#offer())
  }

  get isConnected(): boolean {
    return this.#connection.connectionState === 'connected'
  }

  /** Begins to connect to the peer, after the call was answered. */
  open(): void {
    this.#isOpen = true
    if (!this.isOffering) return
    this.#do(() => {
      if (this.#described !== this.#round) this.#sendOffer()
    })
    this.#watch = setInterval(() => this.isConnected || this.#restart(), PATIENCE)
  }

  /** Sends this track from now on. Null: sends no sound, or no picture. */
  publish(kind: Kind, track: MediaStreamTrack | null): void {
    this.#tracks[kind] = track
    this.#do(async () => {
      for (const { sender, receiver } of this.#connection.getTransceivers())
        if (receiver.track.kind === kind) await sender.replaceTrack(this.#tracks[kind])
    })
  }

  /** Sends a message to the peer. If there is no connection yet, only the latest message is sent when it opens. */
  tell(message: unknown): void {
    this.#told = message
    if (this.#channel.readyState === 'open') this.#channel.send(JSON.stringify(message))
  }

  take(signal: Negotiation): void {
    this.#do(() => this.#take(signal))
  }

  getStats(): Promise<RTCStatsReport> {
    return this.#connection.getStats()
  }

  close(): void {
    clearTimeout(this.#repeat)
    clearInterval(this.#watch)
    this.#connection.close()
  }

  async #offer(): Promise<void> {
    await this.#connection.setLocalDescription()
    this.#round++
    if (this.#isOpen) this.#sendOffer()
  }

  #sendOffer(): void {
    const round = this.#round
    clearTimeout(this.#repeat)
    void this.#describe().then(() => {
      const isUnanswered = this.#connection.signalingState === 'have-local-offer' && round === this.#round
      if (isUnanswered) this.#repeat = setTimeout(() => this.#sendOffer(), REPEAT)
    })
  }

  async #take({ round, description, candidate }: Negotiation): Promise<void> {
    const connection = this.#connection
    const isCurrent = round === this.#round
    if (candidate) {
      if (isCurrent) await connection.addIceCandidate(candidate)
    } else if (this.isOffering) {
      const isAwaited = isCurrent && connection.signalingState === 'have-local-offer'
      if (isAwaited) await connection.setRemoteDescription(description)
    } else {
      if (round > this.#round) await this.#accept(round, description)
      void this.#describe()
    }
  }

  async #accept(round: number, offer: RTCSessionDescriptionInit): Promise<void> {
    const connection = this.#connection
    await connection.setRemoteDescription(offer)
    this.#round = round
    for (const transceiver of connection.getTransceivers()) {
      const { sender, receiver } = transceiver
      transceiver.direction = 'sendrecv'
      sender.setStreams(this.#stream)
      await sender.replaceTrack(this.#tracks[receiver.track.kind as Kind])
    }
    await connection.setLocalDescription()
  }

  /** Sends this side's offer or answer, with the network addresses that were found so far. */
  #describe(): Promise<unknown> {
    this.#described = this.#round
    return this.#send({ description: this.#connection.localDescription!.toJSON() })
  }

  #send(content: Partial<Negotiation>): Promise<unknown> {
    return this.events.send({ round: this.#round, description: null, candidate: null, ...content })
  }

  #stateChanged(): void {
    const state = this.#connection.connectionState
    this.events.state(state)
    if (state === 'disconnected' || state === 'failed') this.#restart()
  }

  /** Negotiates the connection again. Only the caller's side does this, since it makes the offers. */
  #restart(): void {
    if (!this.isOffering) return
    this.#connection.restartIce()
    this.#do(() => this.#offer())
  }

  /** Runs a step of the negotiation when the earlier ones have ended. */
  #do(step: () => void | Promise<void>): void {
    this.#work = this.#work.then(async () => {
      if (this.#connection.signalingState === 'closed') return
      try {
        await step()
      } catch (error) {
        console.warn('【Kivora】<RTC>:', error)
      }
    })
  }
}
