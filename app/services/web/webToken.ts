import { atLogout } from '@/core/account'
import { Global } from '@/core/global'

function setCookie(value: string, age = ''): void {
  const secure = location.protocol === 'https:' ? '; Secure' : ''
  document.cookie = `authorization=${value}; path=/; SameSite=Strict${secure}${age}`
}

/** Sets the cookie by which the app's own web pages act for the signed-in user. */
export function giveWebToken(): void {
  const { token } = Global.profile
  if (token) setCookie(encodeURIComponent(token))
}

atLogout(() => setCookie('', '; max-age=0'))
