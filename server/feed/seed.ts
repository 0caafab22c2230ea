/*
 * Fills the square with posts of seeded people, including praises, comments and answers.
 * `addPosts` gives each post a time and a seed of its own, from which its line, author, media and
 * reactions follow. Posts must be added from the oldest to the newest, since `world.posts` puts
 * each one at the front.
 */
import { PASSED, PostKind } from '@contract/codes'
import { type Account, isSeeded } from '../account'
import { coarse } from '../home/places'
import { chance, pick } from '../people/random'
import { DAY, MINUTE } from '../time'
import type { World } from '../world'
import type { MotifName } from './drawings/drawing'
import { ANSWER_LINES, COMMENT_LINES, POST_LINES } from './lines'
import type { Medium, Post } from './posts'
import { squareCover, squareFilm, squarePicture } from './pictures'
import { topics } from './topics'

/** How old the oldest post is when the server starts. */
const SPAN = 34 * DAY
const WITH_PLACE = 0.8
/**
 * Above 50, the numbers from 400 that pick who praises would run into those from 450 that pick
 * comments.
 */
const MOST_PRAISES = 34
const MOST_COMMENTS = 4

/** The pictures or the film for `shown`, the third part of a line in `POST_LINES`. */
function mediaOf(shown: string, seed: number): Medium[] {
  const names = shown.split(' ') as MotifName[]
  // Steps of three keep the drawings of posts with up to three pictures apart: seed 4 uses 12 to
  // 14, seed 5 starts at 15.
  if (!shown.startsWith('film '))
    return names.map((name, at) => ({ resource: squarePicture(name, seed * 3 + at) }))
  const name = names[1]!
  return [{ resource: squareCover(name), video_resource: squareFilm(name), size: '1.00' }]
}

/** Adds posts of seeded people. The first posts use each of the `POST_LINES` once, and later posts repeat them. */
export function addPosts(world: World, count: number): void {
  const people = [...world.accounts.values()].filter(isSeeded)
  if (people.length === 0) return
  const isFirst = world.posts.all.length === 0
  const start = world.posts.seeded
  world.posts.seeded += count
  // Shuffled, since `POST_LINES` has the posts of each person one after another.
  const order = Array.from({ length: count }, (_, at) => start + at).sort(
    (one, other) => chance(one, 340) - chance(other, 340),
  )
  for (const [at, seed] of order.entries()) {
    // The power crowds the first posts towards the present: the oldest is 34 days old, the middle
    // one about 10. Later batches spread over the last minute: with four posts, the ages are 60,
    // 45, 30 and 15 seconds.
    const age = isFirst ? SPAN * (1 - at / count) ** 1.7 + 9 * MINUTE : ((count - at) * MINUTE) / count
    addPost(world, people, seed, world.now() - age)
  }
}

function addPost(world: World, people: Account[], seed: number, created: number): void {
  const [nickname, topicId, shown, content] = POST_LINES[seed % POST_LINES.length]!
  const isHisOwn = seed < POST_LINES.length
  // In the first round, a line belongs to the person it names. If nobody has that nickname, or the
  // line is repeated, the seed picks the author.
  const author = (isHisOwn && people.find((one) => one.nickname === nickname)) || pick(people, seed, 341)
  const isSomewhere = author.place && chance(seed, 342) < WITH_PLACE
  const post = world.posts.add({
    author,
    type: shown.startsWith('film ') ? PostKind.VIDEO : PostKind.PICTURES,
    topic: topics.find(({ id }) => id === topicId) ?? null,
    content,
    media: mediaOf(shown, seed),
    location: isSomewhere ? author.town : '',
    place: isSomewhere ? coarse(author.place!) : null,
    created,
    status: PASSED,
  })
  addReactions(world, people, post, seed)
}

function addReactions(world: World, people: Account[], post: Post, seed: number): void {
  const others = people.filter((one) => one !== post.author)
  const one = (purpose: number) => pick(others, seed, purpose)
  if (others.length === 0) return
  const praises = Math.floor(chance(seed, 343) ** 2 * MOST_PRAISES)
  // A person picked twice counts once, as `praises` is a set.
  for (let at = 0; at < praises; at++) post.praises.add(one(400 + at).id)
  const comments = Math.floor(chance(seed, 344) ** 2 * MOST_COMMENTS)
  for (let at = 0; at < comments; at++) {
    // Comments come at 10%, 20% and 30% of the post's age, so the newest again ends up in front.
    const created = post.created + (world.now() - post.created) * (0.1 + at / 10)
    const content = pick(COMMENT_LINES, seed, 450 + at)
    const comment = world.posts.comment(post, { author: one(460 + at), content, created })
    if (chance(seed, 470 + at) < 0.5)
      comment.answer = { content: pick(ANSWER_LINES, seed, 480 + at), created: created + MINUTE }
  }
}
