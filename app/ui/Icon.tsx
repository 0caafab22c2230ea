import styles from './Icon.module.css'
import { rem } from './rem'

/** They come with the code: no button stands empty until its symbol has been fetched. */
const icons = import.meta.glob<string>('./icons/*.svg', { query: '?raw', import: 'default', eager: true })

/** A symbol in the colour of the text around it. Sizes are px of the canvas. */
export function Icon({ name, size = 22, label }: { name: string; size?: number; label?: string }) {
  const side = rem(size)
  return (
    <span
      className={styles.icon}
      role={label && 'img'}
      aria-label={label}
      style={{ width: side, height: side }}
      // As part of the page: the browser would open a document of its own for each picture.
      dangerouslySetInnerHTML={{ __html: icons[`./icons/${name}.svg`] }}
    />
  )
}
