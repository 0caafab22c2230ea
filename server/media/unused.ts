import type { Account } from '../account'
import type { World } from '../world'

/**
 * Deletes those of the owner's `files` that are no longer used. Run this after deleting something that had files. Files
 * in chats stay, and so do those that a reviewer still has to see.
 */
export function deleteUnused(world: World, owner: Account, files = world.uploads.of(owner.id)): void {
  const { checks, messages, posts, reviews, sending } = world
  const inUse = JSON.stringify([
    Object.values(owner), // with avatar, album and greetings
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
