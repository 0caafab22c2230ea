import { makeAutoObservable } from 'mobx'
import type { ToastType } from '@/core/hooks'
import { SystemConfig } from '@/core/systemConfig'

/** The short message over every screen. One at a time; a new one replaces the old. */
class ToastStore {
  current: { id: number; text: string; type: ToastType } | null = null
  #timer = 0
  #count = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  show(text: string, type: ToastType = 'top'): void {
    this.cancelAll()
    this.current = { id: ++this.#count, text, type }
    this.#timer = window.setTimeout(this.cancelAll, SystemConfig.toast_time * 1000)
  }

  cancelAll(): void {
    clearTimeout(this.#timer)
    this.current = null
  }
}

export const Toast = new ToastStore()
