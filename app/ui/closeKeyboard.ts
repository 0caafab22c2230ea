/** Takes the focus from the current text field, which closes the on-screen keyboard. */
export const closeKeyboard = (): void => (document.activeElement as HTMLElement | null)?.blur()
