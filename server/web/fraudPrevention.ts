import { page } from './page'

const TRICKS = [
  {
    pitch: '“加我微信或QQ，那边聊更方便”',
    truth: '离开平台后没有消息审核，也没有证据。对方急着换地方，往往是为了避开举报。',
  },
  {
    pitch: '“跟着我投资，稳赚不赔”',
    truth: '先谈感情，再晒收益，最后带你充值。陌生人推荐的理财、博彩和刷单，全部是骗局。',
  },
  {
    pitch: '“视频裸聊，只给你看”',
    truth: '对方会录屏，再用通讯录威胁你转账。遇到这种邀请请立刻拒绝并举报。',
  },
  {
    pitch: '“交保证金、解锁费就能见面”',
    truth: '平台不收取任何见面保证金、押金或解锁费。让你先付钱的人，不会来见你。',
  },
  {
    pitch: '“我是客服，帮你开通权限”',
    truth: '官方账号的昵称后面都有“官方”标志。客服不会向你索要密码、验证码或转账。',
  },
  {
    pitch: '“送礼物给我，回头返现金”',
    truth: '礼物送出后不会返还。以返现、兑换为由要礼物，就是诈骗。',
  },
  {
    pitch: '“家里出了急事，先借我一点”',
    truth: '照片和声音都可以是假的。没有见过面的人向你借钱，一次也不要答应。',
  },
]

const ADVICE = [
  '不点陌生链接，不扫陌生二维码，不安装对方发来的软件。',
  '不透露身份证号、银行卡号、密码和短信验证码。',
  '发现可疑的人，在对方主页右上角点“举报”，再拉黑。',
  '已经转账的，保留聊天和付款记录，马上拨打 <b>110</b> 或反诈专线 <b>96110</b>。',
]

const STYLE = `
body{background:#ff677d}
article{padding-top:58px}
h1{margin:0;color:#fff;font-size:26px;line-height:1.3;text-align:center}
h1+p{margin:4px 0 18px;color:#fff;text-align:center}
section{margin:12px 0;padding:14px 16px;border-radius:14px;background:#fff}
h2{margin:0 0 4px}
section p{margin:0}
section li{margin-left:16px}
i{padding:1px 7px;margin-left:4px;border-radius:8px;color:#fff;font:600 12px/1.5 inherit;font-style:normal;background:#ff677d}
`

/** A guide to the tricks of fraudsters. */
export const fraudPreventionPage = () =>
  page(
    '防诈骗指南',
    `<style>${STYLE}</style><article><h1>防诈骗指南</h1><p>听到这些话，请先停下来想一想</p>` +
      TRICKS.map(({ pitch, truth }) => `<section><h2>${pitch}<i>假的</i></h2><p>${truth}</p></section>`).join(
        '',
      ) +
      `<section><h2>保护好自己</h2>${ADVICE.map((line) => `<li>${line}</li>`).join('')}</section></article>`,
  )
