import type { World } from '../world'

export type Input = Record<string, unknown>

interface Form {
  /** The text on the button. */
  button: string
  /** Name of a field -> its placeholder, or its choices by value. If a number is typed, `run` gets a number. */
  fields: Record<string, string | Record<string, string>>
  run(world: World, input: Input): unknown
}

/** What one area adds to the developer page. The keys of `forms` are the paths below `/dev/` to which they are sent. */
export interface Panel {
  title: string
  forms: Record<string, Form>
}
