import type { RechargeRemindData } from '@contract/records/wallet'
import { UploadKind } from '@contract/storage'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import type { World } from '../world'

const READ = '请朗读以下文字，确认是您本人自愿充值：'
const SENTENCE = '我确认本次充值是本人自愿操作，没有受到他人诱导。'

const question = (id: number, content: string, option: string[], answer: number) => ({
  id,
  content,
  option,
  answer,
})

const demand = (
  module_key: string,
  tip: string,
  sure_tip = '',
  questions: RechargeRemindData['question'] = [],
) => ({
  module_key,
  tip,
  sure_tip,
  question: questions,
})

/** The confirmations that can be required before a payment, by `module_key`. */
export const demands: Record<string, RechargeRemindData> = Object.fromEntries(
  [
    demand(
      'remind_fraud_popup',
      '近期有不法分子以交友、见面、返利为由诱导充值。平台不支持任何形式的线下交易。',
      '请确认您不是在他人要求下充值。',
    ),
    demand('word_sure', '为了您的资金安全，请在下方完整输入红色文字：', '我是自愿充值'),
    demand('audio_sure', READ, SENTENCE),
    demand('video_sure', READ, SENTENCE),
    demand('common_answer', '', '', [
      question(1, '有人说充值后就能线下见面，应该怎么做？', ['拒绝并举报', '先充值再说'], 0),
      question(2, '充值的金豆可以提现或转账给他人吗？', ['可以', '不可以'], 1),
    ]),
    demand('high_risk_answer', '', '', [
      question(1, '对方让你添加站外联系方式并转账，这是？', ['正常交友', '诈骗行为'], 1),
      question(2, '有人自称客服索要验证码，可以告诉他吗？', ['不可以', '可以'], 0),
      question(3, '本次充值是否受到他人指使？', ['不是', '是'], 0),
    ]),
  ].map((one) => [one.module_key, one]),
)

/** The right answers as the app sends them: `a` is the question, and `q` the answer. */
const answersOf = ({ question }: RechargeRemindData) =>
  JSON.stringify(question.map(({ content, option, answer }) => ({ a: content, q: option[answer] })))

/** The confirmations that users still have to give. Until then, they cannot order anything. */
export class Demands {
  readonly #owed = new Map<Account, RechargeRemindData>()

  constructor(private readonly world: World) {}

  of(user: Account): RechargeRemindData | undefined {
    return this.#owed.get(user)
  }

  set(user: Account, key: string): void {
    this.#owed.set(user, demands[key]!)
  }

  reply(user: Account, key: string, content: string): void {
    const owed = this.#owed.get(user)
    if (!owed) return // already confirmed: may be a repeat after a lost reply
    if (owed.module_key !== key || !this.#isRight(user, owed, content))
      throw new Refusal(400, '确认内容不正确，请重试')
    this.#owed.delete(user)
  }

  #isRight(user: Account, owed: RechargeRemindData, content: string): boolean {
    switch (owed.module_key) {
      case 'remind_fraud_popup':
        return content === ''
      case 'word_sure':
        return content === owed.sure_tip
      case 'audio_sure':
        return this.#isRecording(user, owed, content, 'audio')
      case 'video_sure':
        return this.#isRecording(user, owed, content, 'video')
      default:
        return content === answersOf(owed)
    }
  }

  /** Takes a recording, which only reviewers can open. If a reviewer refuses it, the user has to confirm again. */
  #isRecording(user: Account, owed: RechargeRemindData, address: string, kind: string): boolean {
    const { uploads, reviews } = this.world
    if (!uploads.isFrom(user.id, address, UploadKind.OWN_MEDIA, kind)) return false
    uploads.hide(address)
    const decide = (isApproved: boolean) => void (isApproved || this.#owed.set(user, owed))
    reviews.add({ kind: '充值确认', user, files: [address], decide })
    return true
  }
}
