import { LONGEST_FEEDBACK, LONGEST_REPORT, MOST_REPORT_PICTURES } from '@contract/limits'
import type { ReportReq } from '@contract/records/common'
import { REPORT_REASONS } from '@contract/reportReasons'
import { fits } from '@contract/text'
import type { Account } from '../account'
import type { MemberContext, MemberHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'
import { deleteUnused } from '../media/unused'
import { COMMON, notify } from '../messages/notices'
import type { World } from '../world'
import { type Question, questionAt, questionGroups } from './questions'

const INVALID = 400
const LONGEST = Math.max(LONGEST_REPORT, LONGEST_FEEDBACK)

export const USER = 1
export const POST = 2

const CONTACTS = ['', '手机号', '微信号', 'QQ号']

const IN_APP = 1
const ON_THE_WEB = 2

const itemOf = ({ id, title, page }: Question) => ({
  id,
  title,
  jump_type: page ? ON_THE_WEB : IN_APP,
  jump_uri: page ?? null,
})

/** The user whom a report is about. This user may have deleted the account since. */
function reported({ world, me }: MemberContext, id: number): Account {
  const user = world.accounts.get(id)
  if (!user || user === me || (user.new_flg && !user.is_gone)) throw new Refusal(404, '用户不存在')
  return user
}

/** What a report is about, as text for the reviewer. */
function subjectOf(context: MemberContext, { scene, type, to_user_id: target }: ReportReq): string {
  const reason = REPORT_REASONS[(type ?? 0) - 1]
  if (!reason) throw new Refusal(INVALID, '要选择举报理由哦~')
  if (scene === USER) return `用户${target} ${reported(context, target ?? 0).nickname}：${reason}`
  if (scene !== POST) throw new Refusal(INVALID, '举报对象不存在')
  const post = context.world.posts.published(target ?? 0)
  if (!post) throw new Refusal(404, '动态已经不在了')
  return `动态${target} 用户${post.author.id} ${post.author.nickname}“${post.content}”：${reason}`
}

/** Gives a report or feedback to the reviewers, with the pictures that the user has uploaded for it. */
function take(world: World, user: Account, kind: string, subject: string, request: ReportReq): void {
  const { pic: files, content, contact, contact_type } = request
  if (!content) throw new Refusal(INVALID, '要填写举报原因哦~')
  if (!fits(content, LONGEST)) throw new Refusal(INVALID, '内容太长了，精简一下吧')
  const areOwn = files.every((address) => world.uploads.isEvidence(user.id, address))
  if (files.length === 0 || files.length > MOST_REPORT_PICTURES || !areOwn)
    throw new Refusal(INVALID, '麻烦上传相关图片,方便我们识别哦~')
  // If the first reply got lost, the same pictures come again, perhaps with another text. The new report replaces the
  // first one.
  const earlier = world.reviews.open.find((held) => held.kind === kind && held.files?.[0] === files[0])
  if (earlier) world.reviews.withdraw(earlier.id)
  else world.reports.check(user.id, world.now())
  const reach = contact && `联系方式：${CONTACTS[contact_type] ?? ''}${contact}`
  const text = [subject, content, reach].filter(Boolean).join('\n')
  world.reviews.add({
    kind,
    user,
    text,
    files,
    stays: true,
    outlivesUser: true,
    usualReason: '提供的信息不足，无法核实',
    decide(isApproved, reason) {
      if (user.is_gone) return deleteUnused(world, user, files)
      notify(world, user, {
        message_type: COMMON,
        title: `${kind}处理结果`,
        content: isApproved
          ? `你的${kind}已经处理，感谢你帮助我们做得更好。`
          : `你的${kind}没有通过：${reason}`,
      })
    },
  })
}

export const help = {
  autoQuestion: () => ({
    group: questionGroups.map(({ type, desc }) => ({ type, desc })),
    question: Object.fromEntries(questionGroups.map(({ type, questions }) => [type, questions.map(itemOf)])),
  }),

  autoQuestionType(_, { type }) {
    const group = questionGroups.find((group) => group.type === type)
    return { list: group?.questions.map(itemOf) ?? [] }
  },

  autoQuestionInfo(_, { id }) {
    const question = questionAt(id)
    if (!question) throw new Refusal(404, '问题不存在')
    return { content: question.answer }
  },

  report(context, request) {
    take(context.world, context.me, '举报', subjectOf(context, request), request)
  },
  feedback: ({ world, me }, request) => take(world, me, '反馈', '', request),
} satisfies MemberHandlers
