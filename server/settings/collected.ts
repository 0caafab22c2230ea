import type { AcquisitionItem, AcquisitionRsp } from '@contract/records/help'
import type { Account } from '../account'
import type { Endpoints } from '../api/handlers'
import { DAY } from '../time'

/**
 * The name of an endpoint, such as "setAvatar". With a field, as in "editUserProfile.nickname", only requests with this
 * field count.
 */
type Use = keyof Endpoints | `${keyof Endpoints}.${string}`

interface Data {
  title: string
  content: string
  purpose: string
  /** What the data are used for, by title. Each answered request in the list is counted as one use. */
  scenes: Record<string, Use[]>
  /** What is stored about the user. */
  held?: (user: Account) => string
  isPicture?: boolean
}

const masked = (phone: string) => phone.replace(/^(\d{3})\d{4}/, '$1****')

/** The personal data that the app collects. */
const data: Record<keyof AcquisitionRsp, Data[]> = {
  base_info: [
    {
      title: '头像',
      content: '您上传的头像图片',
      purpose: '展示给其他用户，帮助大家认识您',
      scenes: { 更换头像: ['setAvatar'] },
      held: ({ avatar }) => avatar,
      isPicture: true,
    },
    {
      title: '昵称',
      content: '您填写的昵称',
      purpose: '展示给其他用户，用于称呼您',
      scenes: { 注册: ['initUser'], 修改资料: ['editUserProfile.nickname'] },
      held: ({ nickname }) => nickname,
    },
    {
      title: '生日',
      content: '您填写的出生日期',
      purpose: '确认您已成年，并展示年龄和星座',
      scenes: { 注册: ['initUser'], 修改资料: ['editUserProfile.birthday'] },
      held: ({ birthday }) => birthday,
    },
    {
      title: '个性签名',
      content: '您填写的个性签名',
      purpose: '向其他用户介绍您',
      scenes: { 修改资料: ['editUserProfile.intro'] },
      held: ({ intro }) => intro,
    },
  ],
  use_progress: [
    {
      title: '位置信息',
      content: '您允许定位后的大致位置',
      purpose: '展示所在城市，推荐附近的用户',
      scenes: { 更新城市: ['setCity'], 附近的人: ['nearList'], 发布动态: ['dynamicRelease.location'] },
      held: ({ town }) => town,
    },
    {
      title: '动态',
      content: '您发布的文字、图片和视频',
      purpose: '在广场展示给其他用户',
      scenes: { 发布动态: ['dynamicRelease'] },
    },
    {
      title: '图片和语音消息',
      content: '您在聊天中发送的图片和语音',
      purpose: '把消息送达对方，并保存聊天记录',
      scenes: { 聊天: ['sendMediaMsg'] },
    },
    {
      title: '通话记录',
      content: '通话的对象、时间和时长，不包含通话内容',
      purpose: '计费，以及展示通话记录',
      scenes: { 视频通话: ['callVideo'], 语音通话: ['callVoice'], 接听: ['callAnswer'] },
    },
    {
      title: '搜索记录',
      content: '您搜索的昵称或ID',
      purpose: '找到您想找的用户，搜索后不保存',
      scenes: { 搜索用户: ['searchUser'] },
    },
  ],
  identity: [
    {
      title: '手机号',
      content: '您绑定的手机号',
      purpose: '登录账号，以及在重要操作前确认是您本人',
      scenes: { 登录: ['login', 'oneKeyLogin'], 发送验证码: ['systemSendSms'] },
      held: ({ phone }) => masked(phone),
    },
    {
      title: '真人照片',
      content: '您在真人认证中拍摄的照片',
      purpose: '确认您是真人，照片只有审核人员可见',
      scenes: { 真人认证: ['realPersonIdentify'] },
    },
    {
      title: '姓名和身份证号',
      content: '您在实名认证中填写的姓名和身份证号',
      purpose: '依法核验身份，以及发放现金',
      scenes: { 实名认证: ['realNameIdentify', 'realNameIdentify_v'] },
    },
    {
      title: '收款账户',
      content: '您填写的收款账号和真实姓名',
      purpose: '把提现的现金打给您',
      scenes: { 提现: ['setWithdrawAccount'] },
    },
  ],
  device: [
    {
      title: '设备信息',
      content: '设备型号、系统版本和设备标识',
      purpose: '保障账号和交易安全',
      scenes: { 充值: ['rechargeBuy', 'rechargeFirstBuy', 'buyVP'], 检查更新: ['version'] },
    },
  ],
}

const lists = Object.keys(data) as (keyof AcquisitionRsp)[]
const all = lists.flatMap((list) => data[list])

const toItem = (one: Data): AcquisitionItem => ({
  id: all.indexOf(one) + 1,
  title: one.title,
  content: one.content,
  purpose: one.purpose,
  scene: Object.keys(one.scenes).map((title, index) => ({ type: index + 1, title })),
})

export const collectedData = Object.fromEntries(
  lists.map((list) => [list, data[list].map(toItem)]),
) as AcquisitionRsp

const counted = new Set(all.flatMap(({ scenes }) => Object.values(scenes).flat()))

/** Days of a period, by its code. */
const periods: Record<number, number> = { 1: 7, 2: 15, 3: 30 }
const LONGEST = 30 * DAY

interface Counted {
  use: Use
  /** When the day began. */
  day: number
  times: number
}

/** How often each user's personal data were used, by day, for the longest period that users can ask about. */
export class Collected {
  readonly #uses = new Map<number, Counted[]>()

  constructor(private readonly now: () => number) {}

  /** Counts an answered request, if it has used personal data. */
  note({ id }: Account, name: keyof Endpoints, request?: unknown): void {
    const fields = Object.entries(Object(request)).filter(([, value]) => value)
    const uses: Use[] = [name, ...fields.map(([field]): Use => `${name}.${field}`)]
    const day = new Date(this.now()).setHours(0, 0, 0, 0)
    for (const use of uses.filter((use) => counted.has(use))) {
      const held = this.#uses.get(id)?.find((one) => one.use === use && one.day === day)
      if (held) held.times++
      else this.#uses.set(id, [...this.#recent(id, LONGEST), { use, day, times: 1 }])
    }
  }

  /** How often an item of data was used, by `type` of the scene. Undefined if there is no such item or period. */
  record(user: Account, item: number, period: number) {
    const one = all[item - 1]
    const days = periods[period]
    if (!one || !days) return undefined
    const uses = this.#recent(user.id, days * DAY)
    const count = (scene: Use[]) =>
      uses.filter(({ use }) => scene.includes(use)).reduce((sum, { times }) => sum + times, 0)
    return {
      list: Object.fromEntries(Object.values(one.scenes).map((scene, index) => [index + 1, count(scene)])),
      content: one.held?.(user) ?? '',
      type: one.isPicture ? 2 : 1,
    }
  }

  forget(id: number): void {
    this.#uses.delete(id)
  }

  #recent(id: number, age: number) {
    return (this.#uses.get(id) ?? []).filter(({ day }) => this.now() - day < age)
  }
}
