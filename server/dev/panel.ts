import type { World } from '../world'

export type Input = Record<string, unknown>

interface Form {
  /** What its button says. */
  button: string
  /** Name of a field -> its placeholder, or its choices by value. Numbers arrive as numbers. */
  fields: Record<string, string | Record<string, string>>
  run(world: World, input: Input): unknown
}

/** What one area adds to the page for developers: its forms by the path under /dev/ that they post to. */
export interface Panel {
  title: string
  forms: Record<string, Form>
}
