/*
 * Makes simulated people react to posts and comments. It fills the two hooks of `world.posts`, and
 * these only plan actions for later, so each action checks the post or comment again before it
 * changes anything.
 */
import type { Account } from '../account'
import { isSimulated, later, type Pace } from '../people/simulatedPeople'
import { oneOf, sample } from '../people/random'
import type { World } from '../world'
import { addAnswer, addComment } from './comments'
import { ANSWER_LINES, COMMENT_LINES } from './lines'

const MOST_PRAISES = 6
const COMMENTED = 0.7

/** From now on, simulated people like and comment on new posts, and answer comments on their own posts. */
export function startReading(world: World, { read, type }: Pace): void {
  const after = ([from, to]: [number, number], factor: number, act: () => void) =>
    later([from * factor, to * factor], act)

  world.posts.onApproved = (post) => {
    const { author } = post
    const isReader = (one: Account) =>
      isSimulated(one) && one.sex !== author.sex && !world.areApart(one, author)
    const readers = [...world.accounts.values()].filter(isReader)
    const isThere = () => world.posts.find(post.id) === post
    // Asks for one to six readers, who take turns: the third waits 2 * 3 = 6 times the range in
    // `read`. The first may also comment.
    const chosen = sample(readers, 1 + Math.floor(Math.random() * MOST_PRAISES))
    for (const [at, reader] of chosen.entries())
      after(read, 2 * (at + 1), () => isThere() && post.praises.add(reader.id))
    const [first] = chosen
    if (first && Math.random() < COMMENTED)
      after(type, 3, () => isThere() && addComment(world, first, post, oneOf(COMMENT_LINES)))
  }

  world.posts.onComment = (post, written) => {
    const { author } = post
    // Real authors answer for themselves, and a simulated writer gets no answer, so simulated
    // people do not talk to each other here.
    if (!isSimulated(author) || isSimulated(written.author)) return
    after(type, 2, () => {
      const isFree = !written.isRemoved && !written.answer && !world.areApart(author, written.author)
      if (isFree) addAnswer(world, post, written, oneOf(ANSWER_LINES))
    })
  }
}
