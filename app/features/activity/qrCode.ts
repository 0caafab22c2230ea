import { encode } from 'uqr'

/** Width of the logo, as a share of the width of the code. A larger logo could make the code unreadable. */
const LOGO_SHARE = 0.14

interface QrCode {
  /** Rows of modules (the squares of the code), true for black. */
  modules: boolean[][]
  /** The width of the logo in the middle, in modules. */
  logo: number
}

/** The smallest QR code for a text. Fails if the text is too long. */
export function qrCode(text: string): QrCode {
  const { data, size } = encode(text, { ecc: 'L', border: 0 })
  const logo = Math.round(size * LOGO_SHARE)
  // The width of a QR code is odd, so the logo is only exactly in the middle if its width is odd, too.
  return { modules: data, logo: logo % 2 === 1 ? logo : logo - 1 }
}
