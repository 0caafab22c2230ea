import styles from './Icon.module.css'
import { rem } from './rem'

/** The icons are part of the code, so that no button is empty while its icon loads. */
const icons = import.meta.glob<string>('./icons/*.svg', { query: '?raw', import: 'default', eager: true })

/** A symbol in the colour of the text around it. Sizes are px on a 375 px wide screen. */
export function Icon({ name, size = 22, label }: { name: string; size?: number; label?: string }) {
  const side = rem(size)
  return (
    <span
      className={styles.icon}
      role={label && 'img'}
      aria-label={label}
      style={{ width: side, height: side }}
      // Inline, since the browser would create a separate document for each `img` with an SVG.
      dangerouslySetInnerHTML={{ __html: icons[`./icons/${name}.svg`] }}
    />
  )
}
