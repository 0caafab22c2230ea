import { makeAutoObservable, observableRef, observableShallow } from 'mobx'
import type { ComponentType } from 'react'
import type { Door } from './door'
import { type LoadingSign, loadingSigns } from './loading'

/** How a layer comes and goes. */
export type Look = 'page' | 'fade' | 'dialog' | 'sheet'

export interface LayerOptions {
  look: Look
  /** The name of a page in `Routes`, or "popup". */
  name: string
  /** False: only its own buttons close it, neither the back key nor a tap beside it. */
  bgClose?: boolean
  /** The page behind the popup is not darkened. */
  isTransparentBg?: boolean
  /** The popup fills the screen, and is not drawn smaller when the phone is on its side. */
  isFull?: boolean
  /** Other popups do not wait until this one closes (see `isPopupShowing`). */
  uncounted?: boolean
  /** Stays open when everything under it closes: a payment does not end with the call in which it was started. */
  stays?: boolean
  /** Stays open when a call ends, because the user may still need it: a notice, an award, a recording. */
  outlivesCall?: boolean
  /** Offers coins. A warning that they run out does not cover it. */
  sellsCoins?: boolean
  /** What opens later opens below it, so that the user answers this popup first. */
  staysOnTop?: boolean
}

/** One page or popup over the others. Lives from its opening until it has left the screen. */
export class Layer {
  static #count = 0
  readonly id = ++Layer.#count
  component: ComponentType<Record<string, unknown>> | null = null
  /** Whether the code of the page or popup could not be loaded. If so, the layer shows a retry button. */
  hasFailed = false
  leaving = false
  /**
   * False while the layer opens or closes, or has just got its code. Taps are ignored during that time, and the pages
   * below are still painted.
   */
  settled = false
  /** Height of the controls at the bottom of a page, in px of the screen. The floating buttons stay above them. */
  foot = 0
  /**
   * An incoming call has opened this page, and the user has not touched it yet. Pages and popups then open below it,
   * since the user has asked for them before the call.
   */
  isUnasked = false
  /** Answers true to keep the layer open when the back key is pressed, or something beside a popup is tapped. */
  backHandler: (() => boolean) | null = null
  readonly result: Promise<unknown>
  settle: (value: unknown) => void = () => {}

  constructor(
    readonly options: LayerOptions,
    readonly props: Record<string, unknown>,
    private readonly door: Door<never>,
  ) {
    this.component = door.component as Layer['component']
    this.result = new Promise((resolve) => (this.settle = resolve))
    makeAutoObservable<this, 'door'>(
      this,
      { component: observableRef, result: false, props: false, options: false, settle: false, door: false },
      { autoBind: true },
    )
    if (!this.component) void this.load()
  }

  get isPage(): boolean {
    return this.options.look === 'page' || this.options.look === 'fade'
  }

  get isOpen(): boolean {
    return !this.leaving
  }

  /** Whether only its own buttons close the layer. If its code could not be loaded, the back key closes it, too. */
  get isHeld(): boolean {
    return this.options.bgClose === false && !this.hasFailed
  }

  async load(): Promise<void> {
    this.hasFailed = false
    try {
      const component = (await this.door.load()) as Layer['component']
      Object.assign(this, { component, settled: false })
    } catch (error) {
      console.error('page not loaded', this.options.name, error)
      this.hasFailed = true
    }
  }
}

/** Milliseconds in which a layer opens or closes. Taps are ignored meanwhile, also the second one of a double tap. */
export const MOVEMENT = 260

/** The pages and popups that lie over one another, the lowest first. */
class Layers {
  all: Layer[] = []
  /** Whether something opens or closes within a page, such as a panel (see `useShield`). */
  isPageChanging = false
  /** Whether a panel covers the place of the floating buttons, so that they are hidden. */
  isPanelOpen = false

  constructor() {
    makeAutoObservable(this, { all: observableShallow }, { autoBind: true })
  }

  get open(): Layer[] {
    return this.all.filter((layer) => layer.isOpen)
  }

  get top(): Layer | null {
    return this.open.at(-1) ?? null
  }

  get topPage(): Layer | null {
    return this.open.findLast((layer) => layer.isPage) ?? null
  }

  /** The page that the user has used last. An incoming call may cover it. */
  get usedPage(): Layer | null {
    return this.open.findLast(({ isPage, isUnasked }) => isPage && !isUnasked) ?? null
  }

  /** Whether something opens or closes. A tap is then ignored: it was meant for what was on the screen before. */
  get isMoving(): boolean {
    return this.isPageChanging || this.all.some((layer) => !layer.settled)
  }

  /** Whether a popup is open that other popups have to wait for. */
  get isPopupShowing(): boolean {
    return this.open.some((layer) => !layer.isPage && !layer.options.uncounted)
  }

  /** The open popups of a purchase, if another page or popup covers them. */
  get coveredPurchase(): Layer[] {
    return this.top?.options.stays ? [] : this.open.filter((layer) => layer.options.stays)
  }

  /** Whether the user is paying. Offers and awards are not shown then. */
  get isPaying(): boolean {
    return this.top?.options.stays === true
  }

  /** Whether the user is choosing or paying for coins, or recording a video that confirms the purchase. */
  get isBuying(): boolean {
    const page = this.open.findLastIndex(({ isPage, options }) => isPage && !options.stays)
    return this.open
      .slice(page)
      .some(({ options }) => options.sellsCoins || options.stays || options.name === 'WALLET')
  }

  /**
   * The loading sign that is shown. It is hidden while a call covers its page or a popup stays on top, so that the user
   * can answer.
   */
  get loadingSign(): LoadingSign | undefined {
    const { top, topPage } = this
    if (top?.options.staysOnTop) return undefined
    const isUnderCall = (page: Layer | null) => topPage?.options.name === 'CALL_MAIN_PAGE' && page !== topPage
    return loadingSigns.findLast(({ isAside, page }) => !isAside && !page?.leaving && !isUnderCall(page))
  }

  add<Props>(door: Door<Props>, props: Props, options: LayerOptions): Layer {
    const layer = new Layer(options, props as Record<string, unknown>, door as Door<never>)
    const { topPage } = this
    const above = topPage?.isUnasked ? topPage : this.open.find(({ options }) => options.staysOnTop)
    this.all.splice(above ? this.all.indexOf(above) : this.all.length, 0, layer)
    return layer
  }

  /** Closes this very layer, wherever it lies. Those over it stay. */
  close(layer: Layer, value?: unknown): void {
    if (layer.leaving) return
    layer.leaving = true
    layer.settled = false
    layer.settle(value)
    setTimeout(() => (this.all = this.all.filter((other) => other !== layer)), MOVEMENT)
  }

  back(): void {
    const { top } = this
    // The back key only hides the loading sign. The work behind it goes on.
    if (this.loadingSign) return this.loadingSign.putAside()
    if (!top || top.backHandler?.() || top.isHeld || this.open.length === 1) return
    this.close(top)
  }
}

export const layers = new Layers()
