import { unlocks } from '../chat/intimacy'

export interface Question {
  id: number
  title: string
  answer: string
  /** Recognizes this question in the text of a user. */
  words: RegExp
  /** A web page that the list of questions opens instead of the answer. */
  page?: string
}

const groups: [type: number, desc: string, questions: Omit<Question, 'id'>[]][] = [
  [
    1,
    '账号',
    [
      {
        title: '收不到短信验证码怎么办？',
        words: /验证码|短信/,
        answer:
          '请先确认手机号填写正确、手机没有欠费，并看看短信是否被拦截。\n等倒计时结束后再点一次“重新获取”，以最新收到的验证码为准。验证码请不要告诉任何人。',
      },
      {
        title: '怎么修改头像、昵称和资料？',
        words: /头像|昵称|资料/,
        answer:
          '在“我的”页面点头像进入“编辑资料”，点哪一项就改哪一项。\n头像和相册要通过审核后别人才能看到，没有通过时会收到系统通知。',
      },
      {
        title: '怎么绑定或更换手机号？',
        words: /(绑定|更换|换|改).*(手机|号码)/,
        answer:
          '打开“我的 > 我的认证”，点“绑定手机号”。\n更换号码时，先验证原来的号码，再验证新号码。原号码已经停用的，请联系在线客服。',
      },
      {
        title: '为什么要做真人认证和实名认证？',
        words: /认证|实名|真人/,
        answer:
          '认证后，别人会在你的主页看到标志，更愿意和你聊天，提现也需要通过这两项认证。\n在“我的 > 我的认证”里可以查看进度。身份信息只用于审核，不会展示给其他人。',
      },
      {
        title: '青少年模式的密码忘记了怎么办？',
        words: /青少年|监护|忘.*密码|密码.*忘/,
        answer:
          '在青少年模式页面点“忘记密码? 联系客服”，把情况告诉客服。\n核实监护人身份后，我们会清除密码，你就可以重新设置了。',
      },
      {
        title: '账号被别人登录了怎么办？',
        words: /盗|别人.*登录|异地/,
        answer:
          '同一个账号只能在一台设备上使用，你重新登录后，对方会立即下线。\n请不要把验证码告诉任何人。如果有金豆或积分损失，请马上联系在线客服。',
      },
      {
        title: '怎么注销账号？',
        words: /注销|删除.*(账号|账户)/,
        answer:
          '打开“我的 > 设置 > 账号设置 > 注销账号”。\n注销后资料、金豆、积分和聊天记录都不能找回，请先用完或提现。在冷静期内重新登录，就会取消注销。\n注销后用同一个手机号或微信重新注册，新人福利和已领过的奖励不会重复发放。',
      },
    ],
  ],
  [
    2,
    '金豆',
    [
      {
        title: '充值后金豆没有到账怎么办？',
        words: /充值|到账|支付|付款/,
        answer:
          '支付成功后一般马上到账，网络繁忙时可能晚几分钟。请先打开“我的 > 钱包”，看看余额和金豆明细。\n超过10分钟仍未到账，请把支付截图发给在线客服，不要重复付款。',
      },
      {
        title: '金豆可以用来做什么？',
        words: /金豆.*(用|什么)|什么.*金豆/,
        answer:
          '金豆可以用来发消息、语音和视频通话、送礼物，以及在商城里装扮自己。每次花费都会记在金豆明细里。',
      },
      {
        title: '怎么免费获得金豆？',
        words: /免费|签到|任务|福利/,
        answer: '每天签到、完成福利中心的任务、邀请好友加入，都可以得到奖励。任务完成后记得领取。',
      },
      {
        title: '金豆可以退款或转给别人吗？',
        words: /退款|退钱|转.*金豆|金豆.*转/,
        answer:
          '金豆属于虚拟商品，充值后不能退款，也不能转给别人。\n未成年人在监护人不知情时充值的，请监护人联系在线客服，并准备好身份和付款证明。',
      },
    ],
  ],
  [
    3,
    '聊天',
    [
      {
        title: '聊天和通话怎么收费？',
        words: /收费|价格|多少钱|扣/,
        answer:
          '聊天按条、通话按分钟计费，价格由对方设置，聊天页和拨打前都会显示。\n对方关闭“收费开启”时，两人的倾诉值越高，价格越优惠；互相关注后，文字聊天免费。',
      },
      {
        title: '为什么不能发图片、语音或打电话？',
        words: /(不能|发不了|无法|怎么).*(图片|语音|电话|视频|通话)|倾诉值/,
        answer: `为了保护双方，倾诉值达到${unlocks.media}以后才能发送图片和语音、进行通话。多聊聊天，倾诉值就会增加。`,
      },
      {
        title: '通话时听不到声音、看不到画面怎么办？',
        words: /听不|看不|没有声音|没声音|黑屏|画面/,
        answer:
          '请检查：\n1. 手机是否允许Kivora使用麦克风和摄像头；\n2. 网络是否稳定，可以换成WiFi再试；\n3. 是否有别的应用正在使用摄像头。\n任何人说“付费才能看见画面”都是诈骗，请举报。',
      },
      {
        title: '收不到新消息提醒怎么办？',
        words: /提醒|通知/,
        answer: '请在“我的 > 设置 > 消息通知”里打开提醒，并允许Kivora发送通知。',
      },
      {
        title: '怎么拉黑一个人？',
        words: /拉黑|黑名单|骚扰/,
        answer:
          '在对方主页右上角，或聊天页右上角的聊天设置里点“拉黑”。拉黑后双方不能再聊天和通话。\n在“我的 > 设置 > 黑名单”里可以解除。',
      },
    ],
  ],
  [
    4,
    '积分',
    [
      {
        title: '积分怎么来，有什么用？',
        words: /积分.*(怎么|什么|来)|收益/,
        answer: '收到的消息、通话和礼物会变成积分。积分可以兑换金豆，也可以提现。',
      },
      {
        title: '提现需要什么条件？',
        words: /提现|兑换/,
        answer:
          '提现前需要绑定手机号，并通过真人认证和实名认证。收款人必须和实名认证的是同一个人。手续费会在提现页面显示。',
      },
      {
        title: '提现多久到账？',
        words: /多久|几天/,
        answer: '审核通过后，预计2个工作日内到账，进度可以在兑换记录里查看。没有通过时，积分会退回你的账户。',
      },
    ],
  ],
  [
    5,
    '安全',
    [
      {
        title: '怎么识别诈骗？',
        words: /骗|转账|投资|保证金/,
        answer:
          '让你加站外联系方式、先交钱、跟着投资，或说送礼物能返现的，都是诈骗。\n不要转账，不要透露验证码。已经付了钱的，请保存记录，马上拨打110或96110。',
        page: 'fraud_prevention',
      },
      {
        title: '怎么举报用户或动态？',
        words: /举报|投诉/,
        answer:
          '在对方主页右上角、聊天设置，或动态右上角的菜单里点“举报”，选择理由并附上截图。\n我们会尽快处理，举报人的信息不会告诉对方。',
      },
      {
        title: '发现未成年人在使用怎么办？',
        words: /未成年|小孩|孩子/,
        answer: 'Kivora只对成年人开放。请举报并选择“未成年”。监护人可以在孩子的手机上打开青少年模式。',
      },
    ],
  ],
]

export const questionGroups = groups.map(([type, desc, questions]) => ({
  type,
  desc,
  questions: questions.map((question, index): Question => ({ ...question, id: type * 100 + index + 1 })),
}))

export const FORGOTTEN_PASSWORD = 105

const questions = questionGroups.flatMap((group) => group.questions)

export const questionAt = (id: number) => questions.find((question) => question.id === id)

/** The most common questions. Users choose one by its position in this list, from 1. */
const common = [201, 302, 301, 402, FORGOTTEN_PASSWORD, 502].map((id) => questionAt(id)!)

const MENU = `${common.map(({ title }, index) => `${index + 1}. ${title}`).join('\n')}\n回复数字，或直接说说你遇到的问题。`

/** How many characters of a text are searched for a question. */
const READ = 300

/** The question that a user has chosen by its number, or has written about. */
export function questionIn(text: string): Question | undefined {
  const start = text.slice(0, READ)
  return common[Number(start) - 1] ?? questions.find(({ words }) => words.test(start))
}

/** The automatic answer of the customer service. */
export function answerTo(text: string): string {
  const question = questionIn(text)
  if (question) return question.answer
  const isGreeting = /^\s*(你好|您好|在吗|嗨|hi|hello|客服|人工)/i.test(text)
  return `${isGreeting ? '你好，我是Kivora小助手。' : '这个问题我还没有现成的答案。'}你可以看看这些：\n${MENU}`
}
