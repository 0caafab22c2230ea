/** The page of an address: own ones lie under the root of the in-app web pages. */
interface WebAddress {
  href: string
  isOwn: boolean
}

/** True for exactly the root's origin and what lies under its path. */
export const isUnder = (root: URL, address: URL): boolean =>
  address.origin === root.origin && address.pathname.startsWith(root.pathname)

/** Where an address, or a path under the root, leads. None for anything but web pages. */
export function resolveAddress(url: string, root: URL): WebAddress | null {
  try {
    const address = new URL(url.startsWith('http') ? url : root.href + url)
    if (address.protocol !== 'http:' && address.protocol !== 'https:') return null
    return { href: address.href, isOwn: isUnder(root, address) }
  } catch {
    return null
  }
}
