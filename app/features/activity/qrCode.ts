import { encode } from 'uqr'

/** The picture in the middle hides few enough modules for the code to be read without them. */
const LOGO_SHARE = 0.14

interface QrCode {
  /** Rows of modules, true for black. */
  modules: boolean[][]
  /** How many modules the picture in the middle covers from side to side. */
  logo: number
}

/** The smallest code that holds a text. Fails when none does. */
export function qrCode(text: string): QrCode {
  const { data, size } = encode(text, { ecc: 'L', border: 0 })
  const logo = Math.round(size * LOGO_SHARE)
  // As odd as the code, it stands in the middle.
  return { modules: data, logo: logo % 2 === 1 ? logo : logo - 1 }
}
