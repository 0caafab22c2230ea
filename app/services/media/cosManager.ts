import { md5 } from '@/core/md5'
import { SystemConfig } from '@/core/systemConfig'

/** In seconds. A signed address changes only every six hours, so that the browser can use its cached file. */
const SIGNED_FOR = 6 * 3600

/** Recent signatures, by signed text. Rows that are drawn again need the same ones. */
const signed = new Map<string, string>()

function sign(text: string): string {
  const known = signed.get(text)
  if (known) return known
  if (signed.size > 5000) signed.clear()
  const signature = md5(text)
  signed.set(text, signature)
  return signature
}

/** The stored files of the app. Their storage serves signed addresses only. */
export const COSManager = {
  cosAuth(address: string, now = Date.now()): string {
    const { getCosUrl: root, getCosAuthKey: key } = SystemConfig
    if (!address || !root || !address.startsWith(root)) return address
    const path = address.replaceAll(root, '')
    const time = Math.floor(now / 1000 / SIGNED_FOR) * SIGNED_FOR
    return `${address}?sign=${sign(key + path + time)}&t=${time}`
  },

  /** The address of a smaller copy, for boxes up to 85 px on a 375 px wide screen. Only photos have copies. */
  small(address: string): string {
    const signed = COSManager.cosAuth(address)
    return signed === address ? address : `${signed}&size=256`
  },

  /** The address of a medium-sized copy, for boxes up to 200 px on a 375 px wide screen. */
  medium(address: string): string {
    const signed = COSManager.cosAuth(address)
    return signed === address ? address : `${signed}&size=480`
  },

  /** Whether an address is in the app's own file storage. */
  isStored(address: string): boolean {
    const { getCosUrl: root } = SystemConfig
    return root !== '' && new URL(address, location.href).href.startsWith(new URL(root, location.href).href)
  },
}
