/** A web page, and whether it is one of the app's own. */
interface WebAddress {
  href: string
  isOwn: boolean
}

/** Whether an address has the origin of the root, and a path below that of the root. */
export const isUnder = (root: URL, address: URL): boolean =>
  address.origin === root.origin && address.pathname.startsWith(root.pathname)

/** The page for a full address, or for a path below the root. Null if that is no web page. */
export function resolveAddress(url: string, root: URL): WebAddress | null {
  try {
    const address = new URL(url.startsWith('http') ? url : root.href + url)
    if (address.protocol !== 'http:' && address.protocol !== 'https:') return null
    return { href: address.href, isOwn: isUnder(root, address) }
  } catch {
    return null
  }
}
