import type { RechargeRemindData } from '@contract/records/wallet'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { unlessCancelled } from '@/navigation/whileLoading'
import { Net } from '../net'

/** The proof of a passed quiz for the server: each question (`a`) with the text of its right option (`q`). */
const answersOf = ({ question }: RechargeRemindData): string =>
  JSON.stringify(question.map(({ content, option, answer }) => ({ a: content, q: option[answer] })))

const quiz = async (data: RechargeRemindData) =>
  (await Popup.showRechargeQuestionPopup(data)) ? answersOf(data) : null

/**
 * The ways to confirm an order, by `module_key`. Each asks the user, and resolves with the text for the server. Any
 * other result than a text means that the user has not confirmed.
 */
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
  // If another purchase has taken the place of this one, the popup has closed with false.
  if (typeof content !== 'string') return false
  await unlessCancelled('正在确认...', () => Net.finishRechargeRemind({ module_key, content }))
  return true
}
