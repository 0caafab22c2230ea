import { type ColourFilterName, colourFilters } from './colourFilters'
import smooth from './smooth.frag?raw'
import { Step } from './step'
import tone from './tone.frag?raw'

/** How a picture is to be beautified. All numbers are strengths from 0 to 1. */
export interface BeautyLook {
  smooth: number
  whiten: number
  filter: ColourFilterName
  filterStrength: number
}

const PICTURE = 0
const SMOOTHED = 1
/** Width and height of the smoothed picture are divided by this: soft skin needs fewer pixels. */
const SMALLER = 2
const FRAMES_AT_ONCE = 4

/** Draws beautified pictures on a canvas, with the graphics processor. */
export class BeautyRenderer {
  readonly #gl: WebGL2RenderingContext
  #smooth!: Step
  #tone!: Step
  /** The smoothed picture is drawn into this, not on the canvas. */
  #target: WebGLFramebuffer | null = null
  /** One mark for each frame that is still being drawn: the graphics processor sets it when the frame is done. */
  #pending: WebGLSync[] = []

  /** Fails if the browser has no WebGL 2. */
  constructor(private readonly canvas: HTMLCanvasElement) {
    const gl = canvas.getContext('webgl2', { alpha: false, antialias: false, depth: false })
    if (!gl) throw new Error('no WebGL')
    this.#gl = gl
    this.#prepare()
    // Phones take the graphics processor away from an app in the background. `preventDefault` asks for it back.
    canvas.addEventListener('webglcontextlost', (event) => event.preventDefault())
    canvas.addEventListener('webglcontextrestored', () => this.#prepare())
  }

  draw(picture: HTMLVideoElement | HTMLCanvasElement, width: number, height: number, look: BeautyLook): void {
    const { canvas } = this
    const gl = this.#gl
    if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height })
    gl.activeTexture(gl.TEXTURE0 + PICTURE)
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, picture)

    if (look.smooth + look.whiten > 0) this.#findSkin(Math.ceil(width / SMALLER), Math.ceil(height / SMALLER))
    this.#tone.run(width, height, {
      smoothing: look.smooth,
      whitening: look.whiten,
      strength: look.filterStrength,
      ...colourFilters[look.filter],
    })
    this.#pending.push(gl.fenceSync(gl.SYNC_GPU_COMMANDS_COMPLETE, 0)!)
  }

  /** Whether the graphics processor is behind. New frames are then left out, since they would only wait. */
  isBusy(): boolean {
    const gl = this.#gl
    const isDrawn = (end: WebGLSync) => gl.getSyncParameter(end, gl.SYNC_STATUS) !== gl.UNSIGNALED
    while (this.#pending[0] && isDrawn(this.#pending[0])) gl.deleteSync(this.#pending.shift()!)
    return this.#pending.length >= FRAMES_AT_ONCE
  }

  dispose(): void {
    this.#gl.getExtension('WEBGL_lose_context')?.loseContext()
  }

  #findSkin(width: number, height: number): void {
    const gl = this.#gl
    gl.activeTexture(gl.TEXTURE0 + SMOOTHED)
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, width, height, 0, gl.RGBA, gl.UNSIGNED_BYTE, null)
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.#target)
    this.#smooth.run(width, height, {})
    gl.bindFramebuffer(gl.FRAMEBUFFER, null)
  }

  #prepare(): void {
    const gl = this.#gl
    this.#pending = []
    gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, true)
    this.#smooth = new Step(gl, smooth, ['picture'])
    this.#tone = new Step(gl, tone, ['picture', 'smoothed'])
    const smoothed = this.#addTexture(SMOOTHED)
    this.#addTexture(PICTURE)
    this.#target = gl.createFramebuffer()
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.#target)
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, smoothed, 0)
    gl.bindFramebuffer(gl.FRAMEBUFFER, null)
  }

  #addTexture(place: number): WebGLTexture {
    const gl = this.#gl
    const texture = gl.createTexture()
    gl.activeTexture(gl.TEXTURE0 + place)
    gl.bindTexture(gl.TEXTURE_2D, texture)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR)
    return texture
  }
}
