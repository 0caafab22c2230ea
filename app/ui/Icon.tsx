import styles from './Icon.module.css'

/** A symbol in the colour of the text around it. Sizes are px of the canvas. */
export function Icon({ name, size = 22, label }: { name: string; size?: number; label?: string }) {
  const side = `${size / 100}rem`
  return (
    <span
      className={styles.icon}
      role={label && 'img'}
      aria-label={label}
      style={{ width: side, height: side, maskImage: `url(/res/icon/${name}.svg)` }}
    />
  )
}
