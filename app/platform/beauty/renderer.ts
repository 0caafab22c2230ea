import fragment from './beauty.frag?raw'
import vertex from './beauty.vert?raw'
import { type ColourFilterName, colourFilters } from './colourFilters'

/** How a picture is to be beautified. All strengths run from 0 to 1. */
export interface BeautyLook {
  smooth: number
  whiten: number
  filter: ColourFilterName
  filterStrength: number
}

const AT_ONCE = 2

/** Points spread evenly over a circle of radius 1, as in the head of a sunflower. */
const taps = Array.from({ length: 16 }, (_, index) => {
  const radius = Math.sqrt((index + 0.5) / 16)
  const angle = index * Math.PI * (3 - Math.sqrt(5))
  return [radius * Math.cos(angle), radius * Math.sin(angle)]
})

/** Draws beautified pictures on a canvas, on the graphics processor. */
export class BeautyRenderer {
  readonly #gl: WebGL2RenderingContext
  #program!: WebGLProgram
  /** The ends of the frames that are being drawn. */
  #pending: WebGLSync[] = []

  /** Fails where there is no WebGL. */
  constructor(private readonly canvas: HTMLCanvasElement) {
    const gl = canvas.getContext('webgl2', { alpha: false, antialias: false, depth: false })
    if (!gl) throw new Error('no WebGL')
    this.#gl = gl
    this.#prepare()
    // Phones take the graphics processor away from an app in the background.
    canvas.addEventListener('webglcontextlost', (event) => event.preventDefault())
    canvas.addEventListener('webglcontextrestored', () => this.#prepare())
  }

  draw(
    picture: HTMLVideoElement | HTMLCanvasElement,
    width: number,
    height: number,
    { smooth, whiten, filter, filterStrength }: BeautyLook,
  ): void {
    const { canvas } = this
    const gl = this.#gl
    if (canvas.width !== width || canvas.height !== height) {
      Object.assign(canvas, { width, height })
      gl.viewport(0, 0, width, height)
    }
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, picture)
    gl.generateMipmap(gl.TEXTURE_2D)

    const { gamma, saturation, black, white } = colourFilters[filter]
    const numbers = { smoothing: smooth, whitening: whiten, strength: filterStrength, gamma, saturation }
    for (const [name, value] of Object.entries(numbers)) gl.uniform1f(this.#place(name), value)
    gl.uniform3f(this.#place('black'), ...black)
    gl.uniform3f(this.#place('white'), ...white)
    gl.drawArrays(gl.TRIANGLES, 0, 3)
    this.#pending.push(gl.fenceSync(gl.SYNC_GPU_COMMANDS_COMPLETE, 0)!)
  }

  dispose(): void {
    this.#gl.getExtension('WEBGL_lose_context')?.loseContext()
  }

  /** More frames would only wait: a slow graphics processor leaves some out. */
  isBusy(): boolean {
    const gl = this.#gl
    while (
      this.#pending.length > 0 &&
      gl.getSyncParameter(this.#pending[0]!, gl.SYNC_STATUS) !== gl.UNSIGNALED
    )
      gl.deleteSync(this.#pending.shift()!)
    return this.#pending.length >= AT_ONCE
  }

  #place(name: string): WebGLUniformLocation | null {
    return this.#gl.getUniformLocation(this.#program, name)
  }

  #prepare(): void {
    const gl = this.#gl
    const program = (this.#program = gl.createProgram())
    for (const [kind, source] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(kind)!
      gl.shaderSource(shader, source)
      gl.compileShader(shader)
      gl.attachShader(program, shader)
    }
    gl.linkProgram(program)
    if (!gl.getProgramParameter(program, gl.LINK_STATUS) && !gl.isContextLost())
      throw new Error(`beauty: ${gl.getProgramInfoLog(program)}`)
    gl.useProgram(program)
    gl.uniform2fv(this.#place('taps'), taps.flat())
    gl.bindTexture(gl.TEXTURE_2D, gl.createTexture())
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE)
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_NEAREST)
  }
}
