import { makeAutoObservable } from 'mobx'
import { EventManager } from '@/core/events'
import { Global } from '@/core/global'
import { recordings } from '@/platform/recordings'
import type { Door } from './door'
import { type Layer, layers } from './layers'
import { type PageProps, type PlainRoute, type RouteName, routeDoor, type Routes } from './routeTable'

type Arguments<Name extends RouteName> = void extends Routes[Name]
  ? [args?: Routes[Name]]
  : [args: Routes[Name]]

const LOGIN_SIDE: RouteName[] = ['LAUNCH', 'LOGIN', 'PHONE_LOGIN', 'TOURIST_PAGE']
const OPEN_TO_ALL: RouteName[] = ['FILLINFO', 'KEFU_53_VIEW', 'IMAGE_VIEWER']
const VIEWERS: RouteName[] = ['IMAGE_VIEWER', 'VIDEO_VIEWER', 'VIDEO_VIEWER_COMMON']

/** The door of the page with this name, or of the login page if the page needs a signed-in user and there is none. */
export function doorFor(name: RouteName, isLogined = Global.isLogined): Door<never> {
  const admitted = isLogined || LOGIN_SIDE.includes(name) || OPEN_TO_ALL.includes(name)
  return routeDoor(admitted ? name : 'LOGIN') as Door<never>
}

/** Opens and closes pages by name, and knows on which kind of page the user is. */
class PageNavigator {
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Opens a page over the others. Resolves with its result when it closes. */
  async push<Name extends RouteName>(name: Name, ...[args]: Arguments<Name>): Promise<unknown> {
    return this.#open(name, args)?.result
  }

  /** Opens a page in place of the one on top. */
  replace<Name extends RouteName>(name: Name, ...[args]: Arguments<Name>): void {
    const replaced = layers.topPage
    if (this.#open(name, args) && replaced) layers.close(replaced)
  }

  /** Opens a page in place of everything that is open. */
  replaceAll<Name extends RouteName>(name: Name, ...[args]: Arguments<Name>): void {
    const replaced = layers.open
    if (this.#open(name, args)) for (const layer of replaced) layers.close(layer)
  }

  /** Closes the page on top. */
  pop(result?: unknown): void {
    if (layers.topPage) layers.close(layers.topPage, result)
  }

  /** Closes all layers over the main frame, except those with `stays` and, after a call, those with `outlivesCall`. */
  backToRoot({ isAfterCall = false } = {}): void {
    const root = layers.open.findIndex((layer) => layer.options.name === 'ROOT')
    if (root < 0) return
    for (const layer of layers.open.slice(root + 1)) {
      const { stays, outlivesCall } = layer.options
      if (!stays && !(isAfterCall && outlivesCall)) layers.close(layer)
    }
  }

  /** Closes all layers over this page, except those with `stays`. If the page is not open, opens it. */
  backTo(name: PlainRoute): void {
    const place = layers.open.findLastIndex((layer) => layer.options.name === name)
    if (place < 0) return void this.push<PlainRoute>(name)
    for (const layer of layers.open.slice(place + 1)) if (!layer.options.stays) layers.close(layer)
  }

  get topName(): string | undefined {
    return layers.topPage?.options.name
  }

  /** Whether the main frame is the page on top. */
  get isOnRoot(): boolean {
    return this.topName === 'ROOT'
  }

  get isOnChatDialog(): boolean {
    return this.topName === 'CHAT_DIALOG'
  }

  isOpen(name: RouteName): boolean {
    return layers.open.some((layer) => layer.options.name === name)
  }

  get isCallPageOpen(): boolean {
    return this.isOpen('CALL_MAIN_PAGE')
  }

  /**
   * Whether the call page or the camera page is open, or a voice is being recorded. Offers, awards and banners are not
   * shown then.
   */
  get isOnAir(): boolean {
    return this.isCallPageOpen || this.isOpen('CAMERA') || recordings.size > 0
  }

  #open(name: RouteName, args: unknown): Layer | null {
    const door = doorFor(name)
    const isCall = door === (routeDoor('CALL_MAIN_PAGE') as unknown)
    if (isCall) {
      if (this.isCallPageOpen) return null
      EventManager.emit('APPO_PAGE_STOP_WAIT')
    }
    const look = Global.isLogined && VIEWERS.includes(name) ? 'fade' : 'page'
    const { top, topPage } = layers
    const props = { args } as PageProps<unknown>
    const isCamera = name === 'CAMERA'
    const layer = layers.add(door as Door<PageProps<unknown>>, props, {
      look,
      name,
      bgClose: !isCall,
      // A video that confirms a purchase is a part of it.
      stays: isCamera && top?.options.stays,
      // The user may still have to confirm a recording. A live check would go on by itself after the call.
      outlivesCall: isCamera && (args as Routes['CAMERA']).takes !== 'portrait',
    })
    layer.isUnasked = isCall && (args as Routes['CALL_MAIN_PAGE']).isRingingHere
    // A new page does not cover the call page, but closes it: the call goes on in a small window.
    if (topPage?.options.name === 'CALL_MAIN_PAGE' && !topPage.isUnasked) layers.close(topPage)
    return layer
  }
}

export const Navigator = new PageNavigator()
