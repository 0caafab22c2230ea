import { Changed, MediaCategory, PASSED, REFUSED, REVIEWING } from '@contract/codes'
import { OWN_VOICE } from '@contract/limits'
import type { UserMedia } from '@contract/records/media'
import { UploadKind } from '@contract/storage'
import { type Account, type MediaItem, mediaOf } from '../account'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { deleteUnused } from '../media/unused'
import type { World } from '../world'

const { OWN_MEDIA } = UploadKind
const { PICTURE, HOME_VIDEO, VOICE, COVER_VIDEO } = MediaCategory

export const MOST_PICTURES = 9

/** All media of a user, also those that were not approved. Only the user may see this. */
export const mediaLists = (account: Account): UserMedia => ({
  picture: mediaOf(account, PICTURE),
  home_video: mediaOf(account, HOME_VIDEO),
  voice: mediaOf(account, VOICE),
  cover_video: mediaOf(account, COVER_VIDEO),
})

/** Deletes the media for which `isKept` is false, with their files. */
export function keepMedia(world: World, user: Account, isKept: (item: MediaItem) => boolean): void {
  const gone = user.media.filter((item) => !isKept(item))
  user.media = user.media.filter(isKept)
  deleteUnused(
    world,
    user,
    gone.flatMap(({ resource, cover_resource }) => [resource, String(cover_resource)]),
  )
}

/** Adds a picture or a voice at the top of the list. Others see it once it has been approved. */
function add({ world, me }: MemberContext, kind: string, entry: Partial<MediaItem> & { resource: string }) {
  const held = me.media.find(({ resource }) => resource === entry.resource)
  if (held) return { id: held.id } // a repeat, whose first reply was lost
  const item: MediaItem = {
    id: world.messages.nextId(),
    category: PICTURE,
    cover_resource: '',
    status: REVIEWING,
    reason: null,
    ...entry,
  }
  item.review = world.reviews.add({
    kind,
    user: me,
    files: [item.resource],
    decide(isApproved, reason) {
      Object.assign(item, { status: isApproved ? PASSED : REFUSED, reason })
      // Others hear the old voice until a new one is approved.
      if (isApproved && item.category === VOICE)
        keepMedia(world, me, (other) => other.category !== VOICE || other.id >= item.id)
      world.signal(me.id, 'user_change_signal', { type: Changed.MEDIA })
      if (isApproved) world.tasks.did(me, item.category === VOICE ? 'upload_voice' : 'upload_picture')
    },
  })
  me.media.unshift(item)
  return { id: item.id }
}

/** The album and the voice introduction of the signed-in user. */
export const ownMedia = {
  getUserMedia: ({ me }) => mediaLists(me),

  addUserPic(context, { link }) {
    const { world, me } = context
    if (!world.uploads.isFrom(me.id, link, OWN_MEDIA, 'image')) throw new Refusal(400, '请重新上传图片')
    const isNew = me.media.every(({ resource }) => resource !== link)
    if (isNew && mediaOf(me, PICTURE).length >= MOST_PICTURES)
      throw new Refusal(403, `相册最多支持上传${MOST_PICTURES}张`)
    return add(context, '相册', { resource: link })
  },

  addUserVoice(context, { link, duration }) {
    const { world, me } = context
    if (!world.uploads.isFrom(me.id, link, OWN_MEDIA, 'audio')) throw new Refusal(400, '请重新录制语音')
    if (duration < OWN_VOICE.shortest || duration > OWN_VOICE.longest)
      throw new Refusal(400, `请录制${OWN_VOICE.shortest}到${OWN_VOICE.longest}秒的语音`)
    return add(context, '语音介绍', { category: VOICE, resource: link, cover_resource: duration })
  },

  deleteMedia({ world, me }, { id }) {
    const item = me.media.find((other) => String(other.id) === id)
    if (!item) return // already deleted: may be a repeat after a lost reply
    if (item.review !== undefined) world.reviews.withdraw(item.review)
    keepMedia(world, me, (other) => other !== item)
  },
} satisfies MemberHandlers
