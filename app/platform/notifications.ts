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
    // Browsers of phones have the class, but let only background workers use it.
  }
}
