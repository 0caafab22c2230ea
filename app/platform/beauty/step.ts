import vertex from './whole.vert?raw'

type Values = Record<string, number | readonly number[]>

/** One program of the graphics processor, run for each point of a picture. */
export class Step {
  readonly #program: WebGLProgram

  /** `textures`: the names of texture 0, 1 and so on in the source `fragment`. */
  constructor(
    private readonly gl: WebGL2RenderingContext,
    fragment: string,
    textures: string[],
  ) {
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
      throw new Error(gl.getProgramInfoLog(program) ?? 'program does not link')
    gl.useProgram(program)
    for (const [index, name] of textures.entries()) gl.uniform1i(this.#place(name), index)
  }

  run(width: number, height: number, values: Values): void {
    const { gl } = this
    gl.useProgram(this.#program)
    gl.viewport(0, 0, width, height)
    for (const [name, value] of Object.entries(values)) {
      if (typeof value === 'number') gl.uniform1f(this.#place(name), value)
      else gl.uniform3fv(this.#place(name), value)
    }
    gl.drawArrays(gl.TRIANGLES, 0, 3)
  }

  #place(name: string): WebGLUniformLocation | null {
    return this.gl.getUniformLocation(this.#program, name)
  }
}
