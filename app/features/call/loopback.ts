import { makeAutoObservable, observableShallow } from 'mobx'
import { RtcEngine } from '@/platform/rtc/rtcEngine'
import { BeautyManager } from '@/services/beauty/beautyManager'

type Relay = ConstructorParameters<typeof RtcEngine>[0]
type Receive = (push: { token: string; signal: never }) => void

/** Replaces the message service: each end receives what the other one sends. */
function wire(): [Relay, Relay] {
  const ends = [new Set<Receive>(), new Set<Receive>()] as const
  const relay = (own: Set<Receive>, other: Set<Receive>) =>
    ({
      on: (_: string, receive: Receive) => (own.add(receive), () => own.delete(receive)),
      call: async (_: string, push: Parameters<Receive>[0]) => {
        for (const receive of other) receive(push)
        return { code: 0, desc: '', data: null }
      },
    }) as unknown as Relay
  return [relay(ends[0], ends[1]), relay(ends[1], ends[0])]
}

const TOKEN = 'test'
const IDS = { own: '321311', peer: '311321' }

/** A call of this device with itself: tries camera, beauty effects and connection without anybody else. */
export class Loopback {
  lines: string[] = []
  isRunning = false
  #engines: RtcEngine[] = []
  #stopBeauty = () => {}

  constructor() {
    makeAutoObservable(this, { lines: observableShallow }, { autoBind: true })
  }

  async run(own: HTMLVideoElement, peer: HTMLVideoElement): Promise<void> {
    this.stop()
    this.lines = []
    this.isRunning = true
    const [here, there] = wire()
    const room = { roomId: IDS.own, isVideo: true }
    const sender = new RtcEngine(here, {
      ...room,
      publishStreamId: IDS.own,
      playStreamId: IDS.peer,
      isCaller: true,
    })
    const receiver = new RtcEngine(there, {
      ...room,
      publishStreamId: IDS.peer,
      playStreamId: IDS.own,
      isCaller: false,
    })
    this.#engines = [sender, receiver]
    sender.on('localCameraStateUpdate', (isOpen) => this.#log(`📤 摄像头${isOpen ? '已打开' : '未打开'}`))
    receiver.on('roomStateUpdate', (state) => this.#log(`🚪 房间 ${IDS.own}: ${state}`))
    receiver.on('playerStreamEvent', (event) => this.#log(`📥 拉流 ${IDS.own}: ${event}`))
    receiver.on('networkQuality', (quality) => this.#log(`📶 网络: ${quality}`))
    this.#stopBeauty = BeautyManager.process(sender)
    receiver.muteSpeaker(true)
    sender.startPreview(own)
    receiver.startPlayingStream(peer)
    receiver.loginRoom(TOKEN)
    sender.loginRoom(TOKEN)
    await sender.startPublishingStream()
  }

  stop(): void {
    this.#stopBeauty()
    for (const engine of this.#engines) engine.destroy()
    this.#engines = []
    if (this.isRunning) this.#log('🏳️ 已结束')
    this.isRunning = false
  }

  dispose(): void {
    this.stop()
  }

  #log(line: string): void {
    this.lines.push(line)
  }
}
