/** Takes the focus from the field that is written in. */
export const closeKeyboard = (): void => (document.activeElement as HTMLElement | null)?.blur()
