import { useEffect } from 'react'
import { observer } from '../observer'
import './base.css'
import { followKeyboard } from './followKeyboard'
import { hideLostPictures } from './hideLostPictures'
import { LayerHost } from './LayerHost'
import { LoadingHost } from './LoadingHost'
import { OverlayHost } from './OverlayHost'
import { Shield } from './Shield'
import { ToastHost } from './ToastHost'
import styles from './App.module.css'

/** The phone-sized frame with everything that can be on the screen. */
export const App = observer(function App() {
  useEffect(followKeyboard, [])
  useEffect(hideLostPictures, [])
  return (
    <div className={styles.frame}>
      <LayerHost />
      <OverlayHost />
      <Shield />
      <LoadingHost />
      <ToastHost />
    </div>
  )
})
