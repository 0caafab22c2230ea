import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 300_000

/** Holds what the server tells of each number that was asked for. */
function heldBy<T>(fetch: (number: number) => Promise<T>): (number: number) => Held<T> {
  const all = new Map<number, Held<T>>()
  return (number) => {
    let held = all.get(number)
    if (!held) all.set(number, (held = new Held(() => fetch(number), KEPT)))
    return held
  }
}

/** Frequent questions and their answers. */
export const AutoQuestionData = {
  /** The groups, with the questions of each. */
  groups: new Held(() => Net.autoQuestion(), KEPT),
  /** All questions of a group, by its type. */
  more: heldBy(async (type) => (await Net.autoQuestionType({ type })).list),
  /** The answer to a question, by its id. */
  content: heldBy(async (id) => (await Net.autoQuestionInfo({ id })).content),
}
