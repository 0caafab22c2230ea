import type { SubjectItemRsp } from '@contract/records/feed'
import { Global } from '@/core/global'
import { keptFiles } from '@/platform/keptFiles'
import { PostFile, type PostVideo } from './postMedia'

export interface PostPlace {
  /** As others will read it. */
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

/** What the device keeps of the post that is being written. */
export const KeptPost = {
  written,

  async get(): Promise<PostParts | null> {
    const kept = (await keptFiles.get(key()).catch(() => null)) as Written | null
    return kept && read(kept)
  },

  set(post: Written): void {
    if (Global.profile.id === null) return
    // Without room on the device it still lives as long as the window.
    keptFiles.set(key(), post).catch((error) => console.warn('【Kivora】<post>:not stored', error))
  },
}
