import type { RechargeRemindData } from '@contract/records/wallet'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { unlessCancelled } from '@/navigation/whileLoading'
import { Net } from '../net'

/** What passes a quiz: each question with the text of its right option. */
const answersOf = ({ question }: RechargeRemindData): string =>
  JSON.stringify(question.map(({ content, option, answer }) => ({ a: content, q: option[answer] })))

const quiz = async (data: RechargeRemindData) =>
  (await Popup.showRechargeQuestionPopup(data)) ? answersOf(data) : null

/** Each confirmation by its key: resolves with the reply for the server, or nothing when the user did not confirm. */
const confirmations: Record<string, (data: RechargeRemindData) => Promise<string | null | undefined>> = {
  remind_fraud_popup: async (data) => ((await Popup.showRechargeRiskConfirmDialog(data)) ? '' : null),
  word_sure: async (data) => ((await Popup.showRechargeWordSureDialog(data)) ? data.sure_tip : null),
  audio_sure: (data) => Popup.showRechargeAudioSureDialog(data),
  video_sure: (data) => Popup.showRechargeVideoSureDialog(data),
  common_answer: quiz,
  high_risk_answer: quiz,
}

/** Runs the confirmation that the server demands before it takes an order. True when it has been given. */
export async function confirmRecharge(): Promise<boolean> {
  const data = await unlessCancelled('请稍候...', () => Net.checkRechargeRemind())
  const { module_key } = data
  const confirm = confirmations[module_key]
  if (!confirm) Toast.show('请更新应用后再充值', 'center')
  const content = await confirm?.(data)
  // False comes from a popup that has given way to another purchase.
  if (typeof content !== 'string') return false
  await unlessCancelled('正在确认...', () => Net.finishRechargeRemind({ module_key, content }))
  return true
}
