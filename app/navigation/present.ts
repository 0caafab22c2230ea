import { Door } from './door'
import { type LayerOptions, layers } from './layers'

/** What a popup component gets besides its own properties. */
export interface PopupProps<Result = void> {
  /** Closes the popup. `present` resolves with the result. */
  close(result?: Result): void
}

type PresentOptions = Omit<Partial<LayerOptions>, 'name' | 'look'> & { look?: 'dialog' | 'sheet' }

/** Opens a popup. Resolves with its result when it closes, or with undefined if the user dismisses it. */
export function present<
  Props extends PopupProps<never>,
  Result = Props extends PopupProps<infer R> ? R : never,
>(door: Door<Props>, props: Omit<Props, 'close'>, options: PresentOptions = {}): Promise<Result | undefined> {
  return layers.add(door, props as Props, { look: 'dialog', name: 'popup', ...options }).result as Promise<
    Result | undefined
  >
}
