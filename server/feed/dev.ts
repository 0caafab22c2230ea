import { accountOf } from '../dev/messages'
import type { Panel } from '../dev/panel'
import { HttpError } from '../http/body'
import { addComment } from './comments'
import { addPosts } from './seed'

export const feedPanel: Panel = {
  title: '广场',
  forms: {
    posts: {
      button: '添加动态',
      fields: { count: '条数' },
      run(world, { count }) {
        const number = Number(count)
        if (!Number.isInteger(number) || number < 1 || number > 5000)
          throw new HttpError(400, 'count: 1 to 5000')
        addPosts(world, number)
        return { posts: world.posts.all.length }
      },
    },
    comment: {
      button: '评论动态',
      fields: { from: '评论者 id', post: '动态 id', content: '内容' },
      run(world, { from, post, content }) {
        const found = world.posts.find(Number(post))
        if (!found) throw new HttpError(404, 'no such post')
        return { id: addComment(world, accountOf(world, from, 'from'), found, String(content)).id }
      },
    },
  },
}
