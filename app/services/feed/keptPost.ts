import type { SubjectItemRsp } from '@contract/records/feed'
import { Global } from '@/core/global'
import { keptFiles } from '@/platform/keptFiles'
import { PostFile, type PostVideo } from './postMedia'

export interface PostPlace {
  /** The name of the place that other users see. */
  city: string
  longitude: string
  latitude: string
}

/** All of a post but its text. */
interface PostParts {
  topic: SubjectItemRsp | null
  place: PostPlace | null
  pictures: PostFile[]
  video: PostVideo | null
}

const written = ({ topic, place, pictures, video }: PostParts) => ({
  topic,
  place,
  pictures: pictures.map(({ kept }) => kept),
  video: video && { ...video, film: video.film.kept, cover: video.cover.kept },
})
type Written = ReturnType<typeof written>

const read = ({ pictures, video, ...rest }: Written): PostParts => ({
  ...rest,
  pictures: pictures.map(PostFile.read),
  video: video && { ...video, film: PostFile.read(video.film), cover: PostFile.read(video.cover) },
})

const key = () => `post/${Global.profile.id}`

/** The unfinished post as it is saved on the device: everything but its text. */
export const KeptPost = {
  written,

  async get(): Promise<PostParts | null> {
    const kept = (await keptFiles.get(key()).catch(() => null)) as Written | null
    return kept && read(kept)
  },

  set(post: Written): void {
    if (Global.profile.id === null) return
    // If the device has no room left, the post is kept only until the window closes.
    keptFiles.set(key(), post).catch((error) => console.warn('【Kivora】<post>:not stored', error))
  },
}
