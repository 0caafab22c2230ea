import { createElement, useEffect, useRef } from 'react'
import { type Layer, MOVEMENT, layers } from '@/navigation/layers'
import { restartIfOutdated } from '@/services/main/restart'
import { cx } from '../cx'
import { LoadingPage } from '../LoadingPage'
import { observer } from '../observer'
import { Spinner } from '../Spinner'
import { draggableSheet } from './draggableSheet'
import { ErrorBoundary } from './ErrorBoundary'
import styles from './LayerHost.module.css'
import { nameLayer } from './nameLayer'
import { LayerContext } from './useLayer'

interface Props {
  layer: Layer
  /** Another layer lies over this one, which therefore takes no taps and no keyboard focus. */
  under: boolean
  /** A page covers this layer completely. */
  covered: boolean
}

const LayerView = observer(function LayerView({ layer, under, covered }: Props) {
  const { look, bgClose, isTransparentBg, isFull } = layer.options
  const close = (value?: unknown) => layers.close(layer, value)
  const dialog = useRef<HTMLDivElement>(null)
  const popup = useRef<HTMLDivElement>(null)
  useEffect(() => (dialog.current ? nameLayer(dialog.current) : undefined), [])
  useEffect(() => {
    if (look === 'sheet' && bgClose !== false)
      return draggableSheet(popup.current!, () => layers.close(layer))
  }, [layer, look, bgClose])
  useEffect(() => {
    if (layer.leaving) return
    const timer = setTimeout(() => (layer.settled = true), MOVEMENT)
    return () => clearTimeout(timer)
  }, [layer, layer.component, layer.leaving])
  const retry = async () => {
    await layer.load()
    if (layer.hasFailed) await restartIfOutdated()
  }
  const content = layer.component ? (
    <ErrorBoundary>
      <LayerContext.Provider value={layer}>
        {createElement(layer.component, { ...layer.props, close })}
      </LayerContext.Provider>
    </ErrorBoundary>
  ) : layer.hasFailed ? (
    <div className={styles.lost}>
      {layer.isPage && layers.open[0] !== layer && (
        <button type="button" className={styles.back} onClick={() => close()}>
          返回
        </button>
      )}
      <LoadingPage onRetry={retry} />
    </div>
  ) : (
    <div className={styles.waiting}>
      <Spinner />
    </div>
  )
  const className = cx(styles.layer, styles[look], layer.leaving && styles.leaving, covered && styles.covered)
  if (layer.isPage)
    return (
      <section
        className={className}
        data-page={layer.options.name}
        inert={under || layer.leaving}
        onClickCapture={() => (layer.isUnasked = false)}
      >
        {content}
      </section>
    )
  return (
    <div ref={dialog} className={className} role="dialog" aria-modal="true" inert={under || layer.leaving}>
      <div
        className={cx(styles.barrier, isTransparentBg && styles.clear, isFull && styles.full)}
        onClick={() => layer.isHeld || layer.backHandler?.() || close()}
      />
      {/* The class starts the opening animation, so it is only set when there is something to show. */}
      <div ref={popup} className={cx((layer.component || layer.hasFailed) && styles.popup)}>
        {content}
      </div>
    </div>
  )
})

/** Draws the open pages and popups over one another. Covered pages keep their state but are not painted. */
export const LayerHost = observer(function LayerHost() {
  const { all } = layers
  // A popup that does not darken the page, such as the menu of a message, leaves the focus in the text field below it.
  const top = all.findLastIndex((layer) => layer.isOpen && !layer.options.isTransparentBg)
  const firstShown = all.findLastIndex((layer) => layer.isPage && layer.settled)
  return (
    <>
      {all.map((layer, index) => (
        <LayerView key={layer.id} layer={layer} under={index < top} covered={index < firstShown} />
      ))}
    </>
  )
})
