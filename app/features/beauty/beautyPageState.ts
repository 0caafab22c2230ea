import { autorun, makeAutoObservable, observableRef, untracked } from 'mobx'
import { Toast } from '@/navigation/toast'
import { beautify } from '@/platform/beauty/beautify'
import type { ColourFilterName } from '@/platform/beauty/colourFilters'
import { type FilterSamples, filterSamples } from '@/platform/beauty/filterSamples'
import type { BeautyLook } from '@/platform/beauty/renderer'
import { Capture, type Processed } from '@/platform/rtc/capture'
import { videoPreset } from '@/platform/rtc/settings'
import { type BeautyEffect, BeautyManager } from '@/services/beauty/beautyManager'
import { CallManager } from '@/services/call/callManager'
import { PermissionManager } from '@/services/permissionManager'

const QUALITY = 2

/** The own picture with the effects on it, and what the panel under it does. */
export class BeautyPageState {
  /** The own picture; null as long as there is none. */
  picture: MediaStreamTrack | null = null
  samples: FilterSamples = {}
  hasCamera = true
  panel: 'skin' | 'filter' = 'skin'
  skinEffect: 'Smooth' | 'Whiten' = 'Smooth'
  /** The plain picture shows as long as the button for it is held. */
  isComparing = false
  #isOver = false
  #stopWatching = () => {}
  readonly #camera = new Capture('video', (track) => this.#pictureChanged(track))

  constructor() {
    makeAutoObservable(this, { picture: observableRef, samples: observableRef }, { autoBind: true })
  }

  start(): void {
    this.#camera.process((camera) => this.#process(camera))
    this.#stopWatching = autorun(() => this.#chooseCamera())
  }

  dispose(): void {
    this.#isOver = true
    this.#stopWatching()
    this.#camera.close()
  }

  /** What the slider sets. */
  get effect(): BeautyEffect {
    return this.panel === 'skin' ? this.skinEffect : BeautyManager.filter
  }

  showPanel(panel: 'skin' | 'filter'): void {
    this.panel = panel
  }

  chooseSkinEffect(effect: 'Smooth' | 'Whiten'): void {
    this.skinEffect = effect
  }

  chooseFilter(filter: ColourFilterName): void {
    BeautyManager.isBeautyOpen = true
    BeautyManager.filter = filter
  }

  setStrength(percent: number): void {
    BeautyManager.isBeautyOpen = true
    BeautyManager.setStrength(this.effect, percent)
  }

  compare(isComparing: boolean): void {
    this.isComparing = isComparing
  }

  /** A camera opens once: that of a call in its small window is used here too, and waited for while it opens. */
  #chooseCamera(): void {
    const { call } = CallManager
    if (call?.state !== 'ING' || !call.media.isCameraOn) return void untracked(() => this.#open())
    const picture = call.media.isPreviewReady ? call.media.copyCamera() : null
    if (picture) return this.#camera.use(picture)
    this.#camera.close()
    this.hasCamera = true
  }

  async #open(): Promise<void> {
    await PermissionManager.request('camera').catch(() => {}) // then the camera does not open either
    if (this.#isOver) return
    await this.#camera.open({ ...videoPreset(QUALITY), facingMode: 'user' })
  }

  #pictureChanged(track: MediaStreamTrack | null): void {
    this.picture = track
    this.hasCamera = track !== null
  }

  #process(camera: MediaStreamTrack): Processed {
    const processed = beautify(camera, () => this.#look())
    if (processed.track === camera) Toast.show('当前设备不支持美颜', 'center')
    else void filterSamples(camera).then((samples) => (this.samples = samples))
    return processed
  }

  #look(): BeautyLook {
    const { isBeautyOpen, look } = BeautyManager
    return isBeautyOpen && !this.isComparing ? look : { ...look, smooth: 0, whiten: 0, filterStrength: 0 }
  }
}
