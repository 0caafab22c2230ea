// Built into the app for `doors.test.ts`. Opens every page and popup with the arguments that it needs.
import type { Infer } from '@contract/codec'
import { IMChatData } from '@contract/records/im'
import type { RecommendRsp } from '@contract/records/discovery'
import type { RechargeRemindData } from '@contract/records/wallet'
import { type SignalType, signals } from '@contract/signals'
import { when } from 'mobx'
import { Global } from '@/core/global'
import { type Layer, layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Popup, type RapidWarmingParams } from '@/navigation/popup'
import { ownPages } from '@/navigation/ownPages'
import type { RouteName, Routes } from '@/navigation/routeTable'
import { CashierOrder } from '@/platform/cashier'
import { WxAttempt } from '@/platform/wechat'
import type { Call } from '@/services/call/call'
import { CallManager } from '@/services/call/callManager'
import { webChatAddress } from '@/services/help/keFuManager'
import { Net } from '@/services/net'

type Popups = Omit<typeof Popup, 'programRollback'>
type Made<Args> = () => Args | Promise<Args>

/** Makes the arguments of each page that has some. */
type PageArguments = {
  [Name in RouteName as void extends Routes[Name] ? never : Name]: Made<Routes[Name]>
}
/** Makes the arguments of each popup that has some. */
type PopupArguments = {
  [Name in keyof Popups as Parameters<Popups[Name]> extends [] ? never : Name]: Made<Parameters<Popups[Name]>>
}

async function dev<T>(path: string, body?: object): Promise<T> {
  const request = body && { method: 'POST', body: JSON.stringify(body) }
  const reply = await fetch(`/dev/${path}`, { ...request, headers: { 'Content-Type': 'application/json' } })
  if (!reply.ok) throw new Error(`${path}: ${await reply.text()}`)
  return reply.json() as Promise<T>
}

const me = () => Global.profile.id!
let people: Promise<RecommendRsp> | undefined
const peer = async () => (await (people ??= Net.recommendList({ page: 1, birth: 0, type: 1 }))).list[0]!
const peerId = async () => (await peer()).id
const post = async () =>
  (await Net.dynamicList({ page: 1, type: 3, last_id: 0, topic_id: 0, to_user_id: 0 })).list[0]!
const topic = async () => (await Net.getHotSubject()).list[0]!
const wall = async () => (await Net.appoList({ page: 1 })).list
const question = async () => Object.values((await Net.autoQuestion()).question)[0]![0]!

/** An example of the data of a signal. */
async function sent<Type extends SignalType>(type: Type): Promise<Infer<(typeof signals)[Type]>> {
  const examples = await dev<{ signals: { type: string; data: unknown }[] }>(
    `examples?to=${me()}&from=${await peerId()}`,
  )
  const { data } = examples.signals.find((example) => example.type === type)!
  return signals[type].read(data) as Infer<(typeof signals)[Type]>
}

/** Makes the server ask for a confirmation before the next payment. */
async function demand(key: string): Promise<[RechargeRemindData]> {
  await dev('demand', { user: me(), key })
  return [await Net.checkRechargeRemind()]
}

/** The ringing call, or a new one. Its page opens by itself, so the call is minimised. */
async function call(): Promise<Call> {
  if (!CallManager.call) {
    await dev('call', { from: await peerId(), to: me() })
    await when(() => CallManager.call !== null, { timeout: 10_000 })
    CallManager.minimize()
  }
  return CallManager.call!
}

const pages: PageArguments = {
  PERSONAL_PAGE: peerId,
  GUARD_RANK: peerId,
  FRIENDS_LIST: () => 0,
  GRAB_LIST: () => 1,
  IMAGE_VIEWER: async () => ({ index: 0, urls: [(await peer()).avatar] }),
  CAMERA: () => ({ takes: 'picture' }),
  VIDEO_VIEWER: async () => ({ index: 0, list: await wall() }),
  VIDEO_VIEWER_COMMON: async () => ({ url: (await wall())[0]!.resource, aspectRatio: 0.56 }),
  CHAT_DIALOG: async () => {
    const { id, avatar, nickname, sex } = await peer()
    return { userId: id, avatar, nickname, sex }
  },
  CHAT_DIALOG_SETTING: peerId,
  SUPER_INVITE_CHILD_MEMBER: () => 0,
  SOCIAL_INFO: post,
  SUBJECT_INFO: async () => (await topic()).id,
  SOCIAL_USER: async () => (await post()).user_id,
  GIFT_BLIND_BOX: async () => (await Net.giftItem({ id: 0 })).list.find((gift) => gift.gift_type === 2)!.id,
  REPORT: async () => ({ targetId: await peerId(), targetKind: 1 }),
  MALE_EXCHANGE: () => 1,
  EXCHANGE_APPLY: async () => (await Net.exchangeItem()).exchange_list.find(({ type }) => type === 1)!,
  QUESTION_MORE: async () => (await Net.autoQuestion()).group[0]!.type,
  QUESTION_INFO: question,
  AGREEMENT_INFO: () => ({ id: 2, title: '隐私协议' }),
  COMMON_PRIVACY: async () => {
    const { agreement: url, title } = await Net.checkExchangePrivacy()
    return { url, title }
  },
  ACQUISITION_INFO: async () => (await Net.acquisition()).base_info[0]!,
  GIFT_WALL: peerId,
  COMMON_WEB_VIEW: () => 'convention',
  KEFU_53_VIEW: webChatAddress,
  CALL_MAIN_PAGE: call,
}

const popups: PopupArguments = {
  showAgreemengBS: () => ['LOGIN'],
  showWxConsentBS: () => [new WxAttempt(new URL('/h5/wx_consent', location.href), 'kivora')],
  showAgreementPopup: () => [2, '隐私协议'],
  showCommonConfirmPopup: () => ['提示', '确定要离开吗？'],
  showCommonNoticePopup: () => ['提示', '第一行;[第二行]'],
  showCommonNoticeJumpPopup: async () => [await sent('common_remind')],
  showRealNameAuthRequiredPopup: () => [true],
  showInvitePosterPopup: () => [location.href],
  showGiftBS: async () => [{ userId: await peerId(), avatar: (await peer()).avatar }, 'CHATDIALOG'],
  showCoinNotEnoughBS: () => [false],
  showRechargeBS: () => ['RECHARGE_PAGE'],
  showCashierBS: async () => {
    const { id } = (await Net.rechargeItem()).recharge[0]!
    const { pay_info } = await Net.rechargeBuy({ id, type: 1 })
    return [new CashierOrder(new URL('/h5/cashier', location.href), pay_info.prepayid)]
  },
  showFirstRechargePopup: async () => [(await Net.rechargeItem()).first_recharge, 'RECHARGE_PAGE'],
  showRechargeRiskConfirmDialog: () => demand('remind_fraud_popup'),
  showRechargeWordSureDialog: () => demand('word_sure'),
  showRechargeAudioSureDialog: () => demand('audio_sure'),
  showRechargeVideoSureDialog: () => demand('video_sure'),
  showRechargeQuestionPopup: () => demand('common_answer'),
  showFollowRuleVideoSureDialog: async () => [await Net.getRealFollowRule(), false],
  showBuyItemPopup: async () => ['avatar_frame', (await Net.knapsackList()).avatar_frame[0]!],
  showChatMsgMenuPopup: async () => {
    const ids = { send_user_id: me(), recv_user_id: await peerId() }
    const record = { ...ids, message_type: 1, content: '你好', create_time: '', room_flg: '', attr: {} }
    const message = IMChatData.read({ ...record, score: 0, chat_card_flg: 0, accost_card_flg: 0 })
    return [new DOMRect(200, 300, 80, 40), ['COPY', 'REVOKE'], { ...message, msg_id: '1', seq: 1 }]
  },
  showSetRemarkPopup: async () => [await peerId()],
  showConsumeNoticePopup: () => [2, 20, 30],
  showRapidWarmingBS: async () => [await warming()],
  showRapidWarmingFollowBS: async () => [await warming(), '多聊聊;送个礼物'],
  showIntimacyPopup: async () => [await Net.toChatUserInfo({ to_user_id: await peerId() })],
  showKefuMsgPopup: async () => {
    const id = await peerId()
    const unread = { unread_count: 1, order_key: 1, is_pinned: false, draft_text: null, last_message: null }
    return [[{ conversation_id: `c2c_${id}`, user_id: String(id), custom_data: '', ...unread }]]
  },
  showInformationPopup: async () => [(await sent('information_remind')).data],
  showActivityCarouselPopup: async () => [await sent('active_notice_push_signal')],
  showDailyWiringPopup: async () => [await sent('daily_wiring')],
  showVideoFlipPopup: async () => [await sent('video_flip_push_signal')],
  showVideoPopup: async () => [await sent('video_popup_signal')],
  showTaskFinishPopup: async () => [await sent('task_finish_signal')],
  showSystemAwardPopup: async () => [await sent('system_award_signal')],
  showLogOffWithCodePopup: () => ['13800000001'],
  showAwardsPopup: () => [{ title: '签到成功', type: 1, list: [{ num: 20, type: 1 }] }],
  showTaskPopup: async () => [(await Net.taskList()).once],
  showDramaEpisodeBS: async () => [(await Net.drama({ page: 1 })).list[0]!],
  bottomPopup: () => [[{ title: '保存图片' }]],
  showCropPicture: async () => [await photo()],
  showInfoPicker: () => [{ title: '身高', options: ['160', '161'], unit: 'cm' }, 0],
  showDatePicker: () => [new Date(2000, 0, 1)],
  showPermissionTip: () => ['需要使用相机'],
  showPermissionSetting: () => ['相机权限', '请允许使用相机'],
  showCallHangupWarnPopup: async () => [await call()],
  showCallNofaceMaleWarnPopup: async () => [await sent('call_signal_try_close'), await call()],
  showCallNofaceFemaleWarnPopup: async () => [await sent('call_signal_try_close'), await call()],
}

async function photo(): Promise<Blob> {
  const canvas = new OffscreenCanvas(300, 400)
  canvas.getContext('2d')
  return canvas.convertToBlob()
}

async function warming(): Promise<RapidWarmingParams> {
  const { id, avatar } = await peer()
  return { toUserId: id, toAvatar: avatar, feature: '语音通话', limit: 5 }
}

/** The pages in `firstDoors` (`routeTable.ts`), except LAUNCH and ROOT, which would start the app again. */
const FIRST = ['LOGIN', 'PHONE_LOGIN', 'FILLINFO', 'TOURIST_PAGE', 'IMAGE_VIEWER', 'KEFU_53_VIEW']
const routes = [...FIRST, ...Object.keys(ownPages)]
const LEFT_OUT: string[] = ['programRollback']
const takesCall = (name: string) => Number(/^(CALL_MAIN|showCall)/.test(name))

let opened: Layer

/** Whether an element is on the screen. The elements of hidden tabs are not, and may still be loading. */
function isSeen(element: Element, layer: Element): boolean {
  const [own, screen] = [element.getBoundingClientRect(), layer.getBoundingClientRect()]
  return element.checkVisibility() && own.left < screen.right - 1 && own.right > screen.left + 1
}

const CONTROLS = 'button, input, textarea, img, video, canvas, iframe'

export const doors = {
  /** All pages and popups. Those that need a call come last, since the call goes on ringing. */
  names: [...routes, ...Object.keys(Popup)]
    .filter((name) => !LEFT_OUT.includes(name))
    .toSorted((a, b) => takesCall(a) - takesCall(b)),

  async open(name: string): Promise<void> {
    const args = await ({ ...pages, ...popups } as Record<string, Made<unknown>>)[name]?.()
    if (routes.includes(name)) void Navigator.push(name as 'WALLET', args as void)
    else
      void (Popup as unknown as Record<string, (...args: unknown[]) => void>)[name]!(...((args ?? []) as []))
    opened = layers.top!
  },

  /** What the open page or popup shows besides its title and back button. Null while it loads or closes. */
  content(): string | null {
    const kind = opened.isPage ? `[data-page=${opened.options.name}]` : '[role=dialog]'
    const shown = [...document.querySelectorAll<HTMLElement>(kind)].at(-1)
    if (!shown || !opened.component || opened.leaving || layers.loadingSign) return null
    if ([...shown.querySelectorAll('[aria-label=加载中]')].some((sign) => isSeen(sign, shown))) return null
    if (shown.innerText.includes('加载中')) return null
    const title = shown.querySelector('header')?.innerText ?? ''
    const controls = [...shown.querySelectorAll(CONTROLS)].filter(
      (element) => isSeen(element, shown) && !element.closest('header, [aria-label=返回]'),
    )
    return shown.innerText.replace(title, '').trim() || controls.map(({ tagName }) => tagName).join(' ')
  },

  close(): void {
    for (const layer of layers.open.slice(1)) layers.close(layer)
  },
}
Object.assign(window, { doors })
