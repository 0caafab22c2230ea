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
import { appState } from '@/services/main/appState'
import { PermissionManager } from '@/services/permissionManager'

const QUALITY = 2 // 960 × 540 pixels

/** The user's camera picture with the effects, and what the controls of the panel do. */
export class BeautyPageState {
  /** The user's camera picture with the effects; null while there is none. */
  picture: MediaStreamTrack | null = null
  samples: FilterSamples = {}
  hasCamera = true
  panel: 'skin' | 'filter' = 'skin'
  skinEffect: 'Smooth' | 'Whiten' = 'Smooth'
  /** Whether the picture is shown without effects, since the user holds the compare button down. */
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

  /** The effect whose strength the slider sets. */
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

  /**
   * Opens the camera or, during a video call in the small window, uses the camera of the call as soon as it is ready:
   * many phones cannot open a camera twice. Closes it while the app is hidden, since another window may need it.
   */
  #chooseCamera(): void {
    const { call } = CallManager
    if (appState.isVisible) {
      if (call?.state !== 'ING' || !call.media.isCameraOn) return void untracked(() => this.#open())
      const picture = call.media.isPreviewReady ? call.media.copyCamera() : null
      if (picture) return this.#camera.use(picture)
    }
    this.#camera.close()
    this.hasCamera = true
  }

  async #open(): Promise<void> {
    await PermissionManager.request('camera').catch(() => {}) // if refused, the camera does not open below
    if (this.#isOver || !appState.isVisible) return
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
