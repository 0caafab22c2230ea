interface PageNotification {
  title: string
  body: string
  /** A later one with the same tag takes its place. */
  tag: string
}

/** Tells somebody who looks at something else. A click brings the page to the front. */
export function showNotification({ title, body, tag }: PageNotification): void {
  if (!('Notification' in window) || Notification.permission !== 'granted') return
  try {
    const notification = new Notification(title, { body, tag })
    notification.addEventListener('click', () => {
      window.focus()
      notification.close()
    })
  } catch {
    // Browsers of phones have the class, but let only background workers use it.
  }
}
