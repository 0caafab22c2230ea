import type { RtcSignal } from '@contract/relay'
import { ICE_SERVERS } from './settings'

/** An offer without an answer is repeated. */
const REPEAT = 1000
/** How long the connection may take to stand (again) before it is negotiated anew. */
const PATIENCE = 4000

type Kind = 'audio' | 'video'
type Negotiation = Pick<RtcSignal, 'round' | 'description' | 'candidate'>

interface LinkEvents {
  /** Resolves when the relay has taken the signal, or given up on it. */
  send(signal: Negotiation): Promise<unknown>
  track(track: MediaStreamTrack): void
  state(state: RTCPeerConnectionState): void
  /** The other side has said something, see `tell`. */
  told(message: unknown): void
}

/**
 * The connection to the other side of a call. The caller makes all offers, so that two never cross. Sound and picture
 * are agreed on before any device is open; tracks come and go later without a word.
 */
export class PeerLink {
  readonly #connection = new RTCPeerConnection({ iceServers: ICE_SERVERS, bundlePolicy: 'max-bundle' })
  readonly #channel = this.#connection.createDataChannel('state', { negotiated: true, id: 0 })
  readonly #tracks: Record<Kind, MediaStreamTrack | null> = { audio: null, video: null }
  /** Ties the sound to the picture. */
  readonly #stream = new MediaStream()
  /** Of the newest offer. */
  #round = 0
  /** The round that the other side has been told about: ways to reach us found earlier went with it. */
  #described = 0
  #isOpen = false
  #told: unknown
  #work: Promise<void> = Promise.resolve()
  #repeat: ReturnType<typeof setTimeout> | undefined
  #watch: ReturnType<typeof setInterval> | undefined

  /** Prepares everything that needs neither a device nor the other side. */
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

  /** The call was answered: from now on the two sides talk. */
  open(): void {
    this.#isOpen = true
    if (!this.isOffering) return
    this.#do(() => {
      if (this.#described !== this.#round) this.#sendOffer()
    })
    this.#watch = setInterval(() => this.isConnected || this.#restart(), PATIENCE)
  }

  /** Sends this track from now on, or nothing of its kind. */
  publish(kind: Kind, track: MediaStreamTrack | null): void {
    this.#tracks[kind] = track
    this.#do(async () => {
      for (const { sender, receiver } of this.#connection.getTransceivers())
        if (receiver.track.kind === kind) await sender.replaceTrack(this.#tracks[kind])
    })
  }

  /** The other side hears the latest of these, now or when the connection stands. */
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

  /** Sends the own offer or answer, with every way to reach us that is known by now. */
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

  /** Looks for a new way to the other side; the call goes on as soon as there is one. */
  #restart(): void {
    if (!this.isOffering) return
    this.#connection.restartIce()
    this.#do(() => this.#offer())
  }

  /** One step of the negotiation after the other. */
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
