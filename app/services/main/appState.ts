import { observable } from 'mobx'

/** Whether the app is visible, and not hidden behind another browser tab or app. */
export const appState = observable({ isVisible: true })
