import type { Sex } from '@contract/codes'
import type { RtcSignal } from '@contract/relay'
import wrtc from '@roamhq/wrtc'
import { drawFrame, FRAMES, FRAMES_PER_SECOND, HEIGHT, WIDTH } from './livingPortrait'

// Takes part in one call for a simulated person. This is a process of its own, since the native code of `wrtc` may
// crash. It ends with the server at the latest.

type Negotiation = Pick<RtcSignal, 'round' | 'description' | 'candidate'>

/** What this process reports to the server. */
export type Report = 'ready' | 'connected' | Negotiation

export interface Owner {
  seed: number
  sex: Sex
  isVideo: boolean
  /** Whether the simulated person calls. The caller makes the offer. */
  isCaller: boolean
}

const owner: Owner = JSON.parse(process.argv[2]!)
const report = (what: Report) => process.send!(what)

const connection = new wrtc.RTCPeerConnection()
/** `round` of the last offer. */
let round = 0

/** Makes an offer, and repeats it until it is answered: while the call rings, the server passes no signals on. */
async function offer(): Promise<void> {
  round = 1
  if (film) connection.addTransceiver(film, { direction: 'sendonly' })
  await connection.setLocalDescription(await connection.createOffer())
  const repeat = setInterval(() => {
    if (connection.signalingState === 'have-local-offer') describe()
    else clearInterval(repeat)
  }, 1000)
}

function describe(): void {
  const { type, sdp } = connection.localDescription!
  report({ round, description: { type, sdp }, candidate: null })
}

async function accept(offer: RTCSessionDescriptionInit): Promise<void> {
  await connection.setRemoteDescription(offer)
  for (const transceiver of connection.getTransceivers()) {
    const isFilmed = transceiver.receiver.track.kind === 'video'
    transceiver.direction = isFilmed ? 'sendonly' : 'inactive' // what the peer sends is not needed
    if (isFilmed) await transceiver.sender.replaceTrack(film)
  }
  await connection.setLocalDescription(await connection.createAnswer())
}

/** Handles a signal of the peer. The caller makes the offers, and repeats each until it is answered. */
async function take(signal: Negotiation): Promise<void> {
  if (signal.candidate) {
    if (signal.round === round) await connection.addIceCandidate(signal.candidate)
    return
  }
  if (owner.isCaller) {
    if (connection.signalingState === 'have-local-offer')
      await connection.setRemoteDescription(signal.description)
    return
  }
  if (signal.round > round) {
    round = signal.round
    await accept(signal.description)
  }
  describe()
}

async function draw(frame: number): Promise<wrtc.nonstandard.RTCVideoFrame> {
  const size = { width: WIDTH, height: HEIGHT }
  const drawn = await drawFrame(owner.seed, owner.sex, frame)
  const picture = { ...size, data: new Uint8Array((WIDTH * HEIGHT * 3) / 2) }
  wrtc.nonstandard.rgbaToI420({ ...size, data: new Uint8Array(drawn) }, picture)
  return picture
}

function startFilming(): MediaStreamTrack {
  const source = new wrtc.nonstandard.RTCVideoSource()
  const drawn: ReturnType<typeof draw>[] = []
  let moment = 0
  setInterval(async () => {
    const frame = moment++ % FRAMES
    source.onFrame(await (drawn[frame] ??= draw(frame)))
  }, 1000 / FRAMES_PER_SECOND)
  return source.createTrack()
}

const film = owner.isVideo ? startFilming() : null

const devices = connection.createDataChannel('state', { negotiated: true, id: 0 })
devices.addEventListener('open', () => devices.send(JSON.stringify({ camera: true, microphone: false })))
connection.addEventListener('icecandidate', ({ candidate }) => {
  if (candidate) report({ round, description: null, candidate: candidate.toJSON() })
})
connection.addEventListener('connectionstatechange', () => {
  if (connection.connectionState === 'connected') report('connected')
})

let work = Promise.resolve()
process.on('message', (signal: Negotiation) => {
  work = work.then(() => take(signal)).catch(console.error)
})
process.on('disconnect', () => process.exit())
if (owner.isCaller) work = offer()
report('ready')
