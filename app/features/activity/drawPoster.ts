import { loadPicture } from '@/platform/pictures'
import { COSManager } from '@/services/media/cosManager'
import { picture } from '@/ui/picture'
import { qrCode } from './qrCode'

interface Poster {
  /** Address of the user's picture. */
  avatar: string
  /** The number by which others find the user. */
  number: string
  /** The text in the QR code. */
  text: string
}

/** Canvas pixels for each px. The sizes below are in px, as in style sheets. */
const SCALE = 3
const WIDTH = 300
const MARGIN = 15
const AVATAR = WIDTH - 2 * MARGIN
const CODE = 100
const QUIET = 10 // the empty border that readers of QR codes need
const BOTTOM = MARGIN + AVATAR + 2
const HEIGHT = BOTTOM + CODE + 2 * QUIET + MARGIN - QUIET
const FONTS = '"Noto Sans CJK SC", system-ui, "PingFang SC", "Microsoft YaHei", sans-serif'

function drawCode(context: CanvasRenderingContext2D, text: string, logo: HTMLImageElement): void {
  const code = qrCode(text)
  const count = code.modules.length
  // A module is a square of the code. It gets whole canvas pixels, since blurred edges are harder to read.
  const module = Math.max(1, Math.round((CODE * SCALE) / count)) / SCALE
  const side = module * count
  const left = WIDTH - MARGIN - QUIET - side
  const top = BOTTOM + QUIET
  for (const [y, row] of code.modules.entries())
    for (const [x, isBlack] of row.entries())
      if (isBlack) context.fillRect(left + x * module, top + y * module, module, module)
  const size = module * code.logo
  context.drawImage(logo, left + (side - size) / 2, top + (side - size) / 2, size, size)
}

/** Draws the invite poster as a PNG, with the user's picture, number and QR code. */
export async function drawPoster({ avatar, number, text }: Poster): Promise<Blob> {
  const [face, logo] = await Promise.all([
    loadPicture(COSManager.cosAuth(avatar)),
    loadPicture(picture('common/logo')),
  ])
  const canvas = document.createElement('canvas')
  ;[canvas.width, canvas.height] = [WIDTH * SCALE, HEIGHT * SCALE]
  const context = canvas.getContext('2d')!
  context.scale(SCALE, SCALE)
  context.fillStyle = '#fff'
  context.fillRect(0, 0, WIDTH, HEIGHT)
  context.drawImage(face, MARGIN, MARGIN, AVATAR, AVATAR)

  context.fillStyle = '#666'
  context.font = `13px ${FONTS}`
  context.fillText(' 扫描二维码加入Kivora', MARGIN, BOTTOM + 40)
  context.fillText(' 记住ID来找我哦', MARGIN, BOTTOM + 60)
  context.fillStyle = '#000'
  context.font = `600 20px ${FONTS}`
  context.fillText(` ID: ${number}`, MARGIN, BOTTOM + 88, AVATAR - CODE - 2 * QUIET)
  drawCode(context, text, logo)

  return new Promise((resolve, reject) =>
    canvas.toBlob((png) => (png ? resolve(png) : reject(new Error('poster not encoded'))), 'image/png'),
  )
}
