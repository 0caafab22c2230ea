export type ToastType = 'top' | 'center' | 'bottom'

/** What the ground calls upward. Filled once at start, before anything runs. */
interface Hooks {
  /** Tell the user something in passing. */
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
