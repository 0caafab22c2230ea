import { PASSED, REVIEWING } from '@contract/codes'
import type { SubjectItemRsp } from '@contract/records/feed'
import { type Account, isHeard, isThere } from '../account'
import type { Place } from '../home/places'
import { RateLimit } from '../api/rateLimit'
import { MINUTE } from '../time'

/** A picture, or a video with its cover. */
export interface Medium {
  resource: string
  video_resource?: string
  /** Of a video: width / height, as text. */
  size?: string
}

interface Written {
  content: string
  created: number
  /** True if only the writer can see the text. */
  isHidden?: boolean
}

/** A comment on a post. The author of the post can answer it once. */
export interface Comment extends Written {
  id: number
  author: Account
  answer: Written | null
  isRemoved: boolean
}

export interface Post {
  id: number
  author: Account
  type: number
  topic: SubjectItemRsp | null
  content: string
  media: Medium[]
  /** The city that others see; empty if the author has not shared the place. */
  location: string
  place: Place | null
  created: number
  status: number
  reason: string | null
  /** The id of the open review; null if there is none. */
  review: number | null
  praises: Set<number>
  /** The newest first. */
  comments: Comment[]
}

type Draft = Pick<Post, 'author' | 'type' | 'topic' | 'content' | 'media' | 'created'> & Partial<Post>

/** The posts on the square, with their comments. */
export class Posts {
  /** Runs when a post has been approved. From then on, others can see it. */
  onApproved: (post: Post) => void = () => {}
  /** Runs for each new comment, unless only its writer can see it. */
  onComment: (post: Post, comment: Comment) => void = () => {}

  /** The newest first. */
  all: Post[] = []
  /** How many posts were invented for seeded people. */
  seeded = 0
  /** Limits how often a user can comment and answer. */
  readonly pace = new RateLimit()
  /** Limits how often a user can post. */
  readonly releases = new RateLimit(10, 10 * MINUTE)
  readonly #comments = new Map<number, { post: Post; comment: Comment }>()
  /** What deleted posts said, by the id of the post: readers can still report them. */
  readonly #removed = new Map<number, Pick<Post, 'author' | 'content'>>()
  #lastPost = 0
  #lastComment = 0

  add(draft: Draft): Post {
    const post: Post = {
      id: ++this.#lastPost,
      location: '',
      place: null,
      status: REVIEWING,
      reason: null,
      review: null,
      praises: new Set(),
      comments: [],
      ...draft,
    }
    this.all.unshift(post)
    post.author.dynamic_num++
    return post
  }

  remove(post: Post): void {
    if (!this.all.includes(post)) return
    this.all = this.all.filter((other) => other !== post)
    if (post.status === PASSED) this.#removed.set(post.id, { author: post.author, content: post.content })
    post.author.dynamic_num--
    for (const comment of post.comments) comment.isRemoved = true
  }

  find(id: number): Post | undefined {
    return this.all.find((post) => post.id === id)
  }

  /** The author and the text of a post that others could read, even if it was deleted since. */
  published(id: number): Pick<Post, 'author' | 'content'> | undefined {
    const post = this.find(id)
    return post?.status === PASSED ? post : this.#removed.get(id)
  }

  /** The posts that everybody may read. */
  get open(): Post[] {
    return this.all.filter(({ status, author }) => status === PASSED && isThere(author))
  }

  /** The author's posts that everybody may read. */
  shownOf(author: Account): Post[] {
    return this.open.filter((post) => post.author === author)
  }

  comment(post: Post, written: Written & { author: Account }): Comment {
    const isHidden = !isHeard(written.author)
    const comment = { id: ++this.#lastComment, answer: null, isRemoved: false, isHidden, ...written }
    post.comments.unshift(comment)
    this.#comments.set(comment.id, { post, comment })
    if (!isHidden) this.onComment(post, comment)
    return comment
  }

  removeComment(post: Post, comment: Comment): void {
    comment.isRemoved = true
    post.comments = post.comments.filter((other) => other !== comment)
  }

  /** Deletes a user's posts, and the user's comments on other posts. */
  forget(user: Account): void {
    for (const post of this.all) {
      if (post.author === user) this.remove(post)
      else for (const comment of post.comments) if (comment.author === user) this.removeComment(post, comment)
    }
    for (const post of this.#removed.values()) if (post.author === user) post.content = ''
  }

  /** Also finds comments that were removed. */
  findComment(id: number): { post: Post; comment: Comment } | undefined {
    return this.#comments.get(id)
  }
}
