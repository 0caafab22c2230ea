import { Held, HeldById } from '@/core/held'
import { Net } from '../net'

const KEPT = 300_000

/** Frequent questions and their answers. */
export const AutoQuestionData = {
  /** The groups, with the questions of each. */
  groups: new Held(() => Net.autoQuestion(), KEPT),
  /** All questions of a group, by the type of the group. */
  more: new HeldById(async (type) => (await Net.autoQuestionType({ type })).list, KEPT),
  /** The answer to a question, by its id. */
  content: new HeldById(async (id) => (await Net.autoQuestionInfo({ id })).content, KEPT),
}
