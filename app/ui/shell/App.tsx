import { observer } from 'mobx-react-lite'
import './base.css'
import { LayerHost } from './LayerHost'
import { LoadingHost } from './LoadingHost'
import { ToastHost } from './ToastHost'
import styles from './App.module.css'

/** The phone-sized frame with everything that can be on the screen. */
export const App = observer(function App() {
  return (
    <div className={styles.frame}>
      <LayerHost />
      <LoadingHost />
      <ToastHost />
    </div>
  )
})
