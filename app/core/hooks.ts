export type ToastType = 'top' | 'center' | 'bottom'

/** Functions that `core` needs from higher layers, but must not import. `main.tsx` fills them in at the start. */
interface Hooks {
  /** Shows the user a short message. */
  toast(text: string, type?: ToastType): void
  /** The server refused a request. Runs before the caller learns of it. */
  refused(code: number, message: string): void
  /** The version check found a newer app. */
  upgradeOffered(): void
}

const missing = (name: string) => () => {
  throw new Error(`hook ${name} is not filled`)
}

export const hooks: Hooks = {
  toast: missing('toast'),
  refused: missing('refused'),
  upgradeOffered: missing('upgradeOffered'),
}
