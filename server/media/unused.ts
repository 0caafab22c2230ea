import type { Account } from '../account'
import type { World } from '../world'

/**
 * Whoever deletes something with files calls this afterwards: those that nothing names any more go with it. What was
 * sent to somebody stays in his chat, and what a reviewer still has to see stays for him.
 */
export function deleteUnused(world: World, owner: Account, files = world.uploads.of(owner.id)): void {
  const { checks, messages, posts, reviews, sending } = world
  const inUse = JSON.stringify([
    Object.values(owner), // his avatar, album and greetings
    checks.stateOf(owner, 'person'),
    posts.all.filter(({ author }) => author === owner).map(({ media }) => media),
    reviews.open.map((waiting) => waiting.files),
    sending.deliveries.from(owner.id),
    messages.writtenBy(owner.id).map(({ chat }) => chat?.attr),
  ])
  world.uploads.remove(
    owner.id,
    files.filter((file) => !inUse.includes(JSON.stringify(file))),
  )
}
