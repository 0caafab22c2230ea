import { Door } from './door'
import { type LayerOptions, layers } from './layers'

/** What a popup component gets besides its own properties. */
export interface PopupProps<Result = void> {
  /** Closes this popup and answers its opener. */
  close(result?: Result): void
}

type PresentOptions = Omit<Partial<LayerOptions>, 'name' | 'look'> & { look?: 'dialog' | 'sheet' }

/** Opens a popup. Resolves with what it closes with; nothing when it is dismissed. */
export function present<
  Props extends PopupProps<never>,
  Result = Props extends PopupProps<infer R> ? R : never,
>(door: Door<Props>, props: Omit<Props, 'close'>, options: PresentOptions = {}): Promise<Result | undefined> {
  return layers.add(door, props as Props, { look: 'dialog', name: 'popup', ...options }).result as Promise<
    Result | undefined
  >
}
