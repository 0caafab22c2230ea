import type { Account } from '../account'
import { COMMON, notify } from '../messages/notices'
import type { World } from '../world'

interface Verdict {
  /** The name of the check. */
  title: string
  /** The page of the app where the user takes the check. */
  route: string
  isApproved: boolean
  reason: string
}

/** Tells the user the result of a check, with a link to all checks or, if refused, to try again. */
export function tellVerdict(
  world: World,
  user: Account,
  { title, route, isApproved, reason }: Verdict,
): void {
  const link = isApproved
    ? { jump_route: 'AUTHENTICATION', jump_desc: '查看我的认证' }
    : { jump_route: route, jump_desc: '重新提交' }
  notify(world, user, {
    message_type: COMMON,
    title: isApproved ? `${title}已通过` : `${title}未通过审核`,
    content: isApproved ? '恭喜你！认证越完整，越容易被看见。' : `原因：${reason}，修改后可以重新提交。`,
    extra_data: { jump_type: '1', ...link },
  })
}
