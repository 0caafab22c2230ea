import { Changed, MediaCategory, PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { AddUserVideoReq } from '@contract/records/media'
import { UploadKind } from '@contract/storage'
import { type Account, type MediaItem, mediaOf } from '../account'
import type { MemberContext } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { keepMedia } from '../mine/media'
import { isRatio } from '../text'
import { checkItem, requirePassed } from './checks'
import { tellVerdict } from './notices'

const { HOME_VIDEO, COVER_VIDEO } = MediaCategory

/** The videos in which users show themselves, by their category. */
const videos = {
  [HOME_VIDEO]: { title: '个人主页视频', event: 'upload_home_video', route: 'HOME_COVER_AUTHENTICATION' },
  [COVER_VIDEO]: { title: '速配视频', event: 'upload_appo_video', route: 'COVER_AUTHENTICATION' },
} as const

type Category = keyof typeof videos

const isCategory = (category: number): category is Category => category in videos

/** The state of the newest video. `last_status` is `PASSED` if others can see this one or an older one. */
function stateOf(user: Account, category: Category) {
  const own = mediaOf(user, category)
  const [latest] = own
  if (!latest) return checkItem({})
  const { status, reason, resource, cover_resource, size } = latest
  return checkItem({
    status,
    reason: reason ?? '',
    resource,
    cover_resource: String(cover_resource),
    size: size === undefined ? null : Number(size),
    last_status: own.some((video) => video.status === PASSED) ? PASSED : 0,
  })
}

export const videoStates = (user: Account) => ({
  cover_video: stateOf(user, COVER_VIDEO),
  home_video: stateOf(user, HOME_VIDEO),
})

/** Adds a video. Others see it once it is approved, and the previous one until then. */
export function addVideo({ world, me }: MemberContext, request: AddUserVideoReq): void {
  const { link, cover_link, category, size } = request
  requirePassed(me, 'person', 'name')
  const isOwn = (address: string, kind: string) =>
    world.uploads.isFrom(me.id, address, UploadKind.OWN_MEDIA, kind)
  if (!isCategory(category) || !isOwn(link, 'video') || !isOwn(cover_link, 'image') || !isRatio(size))
    throw new Refusal(400, '请重新上传视频')
  const own = mediaOf(me, category)
  if (own.some(({ resource }) => resource === link)) return // a repeat, whose first reply was lost
  if (own[0]?.status === REVIEWING) throw new Refusal(403, '上一个视频正在审核中，请耐心等待')

  const { title, event, route } = videos[category]
  const video: MediaItem = {
    id: world.messages.nextId(),
    category,
    resource: link,
    cover_resource: cover_link,
    size,
    status: REVIEWING,
    reason: null,
  }
  const dropOthers = (isDropped: (other: MediaItem) => boolean) =>
    keepMedia(world, me, (item) => item === video || item.category !== category || !isDropped(item))
  video.review = world.reviews.add({
    kind: title,
    user: me,
    files: [cover_link, link],
    decide(isApproved, reason) {
      Object.assign(video, { status: isApproved ? PASSED : REFUSED, reason })
      if (isApproved) dropOthers(() => true)
      for (const type of [Changed.CHECKS, Changed.MEDIA]) world.signal(me.id, 'user_change_signal', { type })
      tellVerdict(world, me, { title, route, isApproved, reason })
      if (isApproved) world.tasks.did(me, event)
    },
  })
  me.media.unshift(video)
  dropOthers(({ status }) => status !== PASSED)
}
