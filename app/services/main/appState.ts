import { observable } from 'mobx'

/** Whether somebody can see the app. */
export const appState = observable({ isVisible: true })
