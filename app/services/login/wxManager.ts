import { SystemConfig } from '@/core/systemConfig'
import { Popup } from '@/navigation/popup'
import { Toast } from '@/navigation/toast'
import { shareFile } from '@/platform/share'
import { openConsentWindow, type WxAnswer, WxAttempt } from '@/platform/wechat'
import { tellFailure } from '../tellFailure'

const results: Record<number, string> = { 0: '授权成功', [-4]: '已拒绝授权', [-2]: '已取消授权' }

/** Ends the running login with WeChat. Each new login ends the one before. */
let running = new AbortController()

async function ask(attempt: WxAttempt, signal: AbortSignal): Promise<WxAnswer> {
  const page = openConsentWindow(attempt)
  if (page) return attempt.answerOf(page, signal)
  return (await Popup.showWxConsentBS(attempt)) ?? { errCode: -2, code: '' }
}

export const WxManager = {
  /** Ends the running attempt, since the login page is gone. A later answer is ignored. */
  end(): void {
    running.abort()
  },

  /** Asks for the user's consent to a login with WeChat. Resolves with a code for the server; empty without consent. */
  async login(): Promise<string> {
    running.abort()
    const { signal } = (running = new AbortController())
    const root = await SystemConfig.getH5Prefix().catch(tellFailure)
    if (!root || signal.aborted) return ''
    const page = new URL(`${root}wx_consent`, location.href)
    const { errCode, code } = await ask(new WxAttempt(page, SystemConfig.getWxAppid), signal)
    if (signal.aborted) return ''
    Toast.show(results[errCode] ?? '授权失败,请重试')
    return code
  },

  /** Shares a picture through WeChat or another app of the device. False if the device cannot share it. */
  openWxShareLocal: async (picture: File): Promise<boolean> =>
    (await shareFile(picture, 'Kivora聊天')) !== 'unavailable',
}
