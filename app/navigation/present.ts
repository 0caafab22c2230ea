import { Door } from './door'
import { type Look, layers } from './layers'

/** What a popup component gets besides its own properties. */
export interface PopupProps<Result = void> {
  /** Closes this popup and answers its opener. */
  close(result?: Result): void
}

interface PresentOptions {
  look?: Extract<Look, 'dialog' | 'sheet'>
  /** False: only the popup's own buttons close it. */
  bgClose?: boolean
  /** What lies behind stays bright. */
  isTransparentBg?: boolean
  /** Small menus do not hold back the popup queue. */
  uncounted?: boolean
  /** A return to the main frame leaves it open. */
  stays?: boolean
}

/** Opens a popup. Resolves with what it closes with; nothing when it is dismissed. */
export function present<
  Props extends PopupProps<never>,
  Result = Props extends PopupProps<infer R> ? R : never,
>(
  door: Door<Props>,
  props: Omit<Props, 'close'>,
  { look = 'dialog', bgClose = true, isTransparentBg, uncounted, stays }: PresentOptions = {},
): Promise<Result | undefined> {
  const options = { look, name: 'popup', held: !bgClose, clear: isTransparentBg, uncounted, stays }
  return layers.add(door, props as Props, options).result as Promise<Result | undefined>
}
