import { PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { SuperInviteApplyRecordItem } from '@contract/records/agency'
import { type Account, isOfficial } from '../account'
import { Refusal } from '../api/refusal'
import { maskedName } from '../text'
import { dateText, dateTimeText } from '../time'
import type { World } from '../world'

interface Application {
  id: number
  agent: Account
  user: Account
  time: number
  status: number
  /**
   * If refused, why. If passed, a text for the agent to pass on: the `show_number` of member and agent, and the time.
   */
  reason: string
}

/** Requests of agents to get users as members. The agent sees the real name of a user only after approval. */
export class Applications {
  readonly #all: Application[] = []

  constructor(private readonly world: World) {}

  apply(agent: Account, showNumber: string): void {
    const { world } = this
    const number = showNumber.trim()
    const user = world.findAccount((one) => one.show_number === number && !one.new_flg && !one.is_gone)
    if (!user || isOfficial(user)) throw new Refusal(404, '没有找到该编号的用户')
    if (user === agent) throw new Refusal(400, '不能添加自己')
    if (user.real_name_auth !== PASSED) throw new Refusal(400, '该用户还没有完成实名认证')
    if (world.agencies.agentOf(user)) throw new Refusal(400, '该用户已有所属的超级邀请人')
    if (this.#of(agent).some((one) => one.user === user && one.status === REVIEWING))
      throw new Refusal(400, '该用户的申请正在审核中')
    const id = this.#all.length + 1
    const application = { id, agent, user, time: world.now(), status: REVIEWING, reason: '' }
    this.#all.push(application)
    const decide = (isApproved: boolean, reason: string) => this.#decide(application, isApproved, reason)
    const text = `${number} ${user.nickname}`
    world.reviews.add({ kind: '新增成员', user: agent, text, usualReason: '该用户不符合加入条件', decide })
  }

  /** The newest first. */
  recordsOf(agent: Account): SuperInviteApplyRecordItem[] {
    return this.#of(agent).map(({ id, user, time, status, reason }) => {
      const name = this.world.checks.legalNameOf(user)
      return {
        id,
        show_number: user.show_number,
        status,
        reason,
        create_time: dateTimeText(time),
        real_name: status === PASSED ? name : maskedName(name),
      }
    })
  }

  #of(agent: Account): Application[] {
    return this.#all.filter((one) => one.agent === agent).toReversed()
  }

  #decide(application: Application, isApproved: boolean, reason: string): void {
    const { agent, user } = application
    const { agencies, now } = this.world
    const hindrance = user.is_gone ? '该用户已注销' : agencies.agentOf(user) && '该用户已有所属的超级邀请人'
    if (!isApproved || hindrance) {
      Object.assign(application, { status: REFUSED, reason: hindrance || reason })
      return
    }
    agencies.add(agent, user)
    const opened = `成员编号:${user.show_number} 所属编号:${agent.show_number} 开通时间:${dateText(now())}`
    Object.assign(application, { status: PASSED, reason: opened })
  }
}
