interface PageNotification {
  title: string
  body: string
  /** A later notification with the same tag replaces this one. */
  tag: string
}

/** Shows a notification of the browser, if the user has allowed that. A click brings the page to the front. */
export function showNotification({ title, body, tag }: PageNotification): void {
  if (!('Notification' in window) || Notification.permission !== 'granted') return
  try {
    const notification = new Notification(title, { body, tag })
    notification.addEventListener('click', () => {
      window.focus()
      notification.close()
    })
  } catch {
    // Browsers on phones have `Notification`, too, but only service workers can show one.
  }
}
