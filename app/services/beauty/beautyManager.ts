import { makeAutoObservable, reaction } from 'mobx'
import { Global } from '@/core/global'
import { beautify } from '@/platform/beauty/beautify'
import { type ColourFilterName, colourFilters } from '@/platform/beauty/colourFilters'
import type { BeautyLook } from '@/platform/beauty/renderer'
import type { RtcEngine } from '@/platform/rtc/rtcEngine'
import { BeautyDefaultValue } from './beautySettingConfig'

/** The effects whose strength the user can set. */
export type BeautyEffect = 'Smooth' | 'Whiten' | ColourFilterName

type Engine = Pick<RtcEngine, 'startCustomVideoProcess' | 'stopCustomVideoProcess'>

const isFilter = (name = ''): name is ColourFilterName => Object.hasOwn(colourFilters, name)

/** The user's beauty settings, which stay on the device. */
class BeautyService {
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Gives a profile without beauty settings the default ones. */
  checkBeautySetting(): void {
    Global.profile.beautySetting ??= { ...BeautyDefaultValue }
  }

  get isBeautyOpen(): boolean {
    return Global.profile.isBeautyOpen === true
  }

  set isBeautyOpen(isOpen: boolean) {
    Global.profile.isBeautyOpen = isOpen
  }

  get filter(): ColourFilterName {
    const name = Global.profile.beautySetting?.CurFilter
    return isFilter(name) ? name : BeautyDefaultValue.CurFilter
  }

  set filter(name: ColourFilterName) {
    this.#store('CurFilter', name)
  }

  /** In percent. */
  strengthOf(effect: BeautyEffect): number {
    const stored = Number.parseInt(Global.profile.beautySetting?.[effect] ?? '')
    return Number.isNaN(stored) ? Number(BeautyDefaultValue[effect]) : Math.min(Math.max(stored, 0), 100)
  }

  setStrength(effect: BeautyEffect, percent: number): void {
    this.#store(effect, String(percent))
  }

  get look(): BeautyLook {
    const { filter, strengthOf } = this
    return {
      smooth: strengthOf('Smooth') / 100,
      whiten: strengthOf('Whiten') / 100,
      filter,
      filterStrength: strengthOf(filter) / 100,
    }
  }

  /**
   * Makes the engine of a video call send the beautified picture while the switch is on. Returns a function that stops
   * following the switch.
   */
  process(engine: Engine): () => void {
    return reaction(
      () => this.isBeautyOpen,
      (isOpen) => {
        if (isOpen) engine.startCustomVideoProcess((camera) => beautify(camera, () => this.look))
        else engine.stopCustomVideoProcess()
      },
      { fireImmediately: true },
    )
  }

  #store(key: string, value: string): void {
    Global.profile.beautySetting = { ...BeautyDefaultValue, ...Global.profile.beautySetting, [key]: value }
  }
}

export const BeautyManager = new BeautyService()
