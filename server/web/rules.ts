import { page } from './page'

interface Section {
  title: string
  lines: string[]
}

interface Rules {
  title: string
  /** A line under the title. */
  intro: string
  ground: string
  /** `ink` is the colour of the title, `accent` that of headings and bullets. */
  ink: string
  accent: string
  sections: Section[]
}

const rulesPage = ({ title, intro, ground, ink, accent, sections }: Rules) =>
  page(
    title,
    `<style>
body{background:${ground}}
article{padding-top:58px}
h1{margin:0;color:${ink};font-size:26px;line-height:1.3;text-align:center}
h1+p{margin:4px 0 18px;color:${ink};text-align:center}
section{margin:12px 0;padding:14px 16px;border-radius:14px;background:#fff}
h2{margin:0 0 4px;color:${accent}}
li{margin-left:16px}
li::marker{color:${accent}}
</style><article><h1>${title}</h1><p>${intro}</p>${sections
      .map(
        ({ title, lines }) =>
          `<section><h2>${title}</h2>${lines.map((line) => `<li>${line}</li>`).join('')}</section>`,
      )
      .join('')}</article>`,
  )

/** The rules of good behaviour. */
export const conventionPage = () =>
  rulesPage({
    title: 'Kivora文明公约',
    intro: '每一次聊天，都从尊重开始',
    ground: '#ffdfdb',
    ink: '#b3392b',
    accent: '#f2604d',
    sections: [
      {
        title: '真诚',
        lines: ['使用本人的照片、声音和资料。', '说到做到，不承诺做不到的事。', '不冒充官方或其他用户。'],
      },
      {
        title: '尊重',
        lines: [
          '先打招呼，再聊天。对方不回复，就不再打扰。',
          '不辱骂、不威胁、不歧视。',
          '未经同意，不截图、不录屏、不传播。',
        ],
      },
      {
        title: '安全',
        lines: ['聊天和付款都留在平台内。', '不索要对方的住址、证件和验证码。', '看到违规内容，请马上举报。'],
      },
    ],
  })

/** What happens to users who break the rules. */
export const violationPage = () =>
  rulesPage({
    title: '违规处理规则',
    intro: '举报核实后，我们按情节轻重处理',
    ground: '#d3ebff',
    ink: '#1f5c94',
    accent: '#2f86d6',
    sections: [
      {
        title: '警告',
        lines: ['资料、动态中有不当内容：删除内容并提醒。', '频繁发送重复消息：限制发送一段时间。'],
      },
      {
        title: '限制功能',
        lines: [
          '骚扰、辱骂他人：禁言1至7天。',
          '通话中长时间不露脸、使用录制的视频：暂停视频通话。',
          '引导他人离开平台交易：暂停聊天与通话。',
        ],
      },
      {
        title: '封禁账号',
        lines: [
          '发布色情、赌博、毒品等违法内容。',
          '诈骗、盗用他人身份。',
          '多次违规，或在限制期间继续违规。',
        ],
      },
      {
        title: '如何申诉',
        lines: [
          '在“我的 - 在线客服”中说明情况，我们会在3个工作日内复核。',
          '核实有误的，立即恢复功能并撤销记录。',
        ],
      },
    ],
  })

/** The rules for the banners that announce gifts to their receivers. */
export const onTvPage = () =>
  rulesPage({
    title: '上电视规则',
    intro: '你的心意，第一时间让TA看见',
    ground: '#44188b',
    ink: '#fff',
    accent: '#7a3fe0',
    sections: [
      {
        title: '怎样上电视',
        lines: ['送出礼物后，横幅会出现在收礼人的屏幕上。', '盲盒中开出的礼物，同样可以上电视。'],
      },
      {
        title: '谁会看到',
        lines: [
          '只有收礼人能看到，其他用户看不到。',
          '横幅显示送礼人的昵称，以及礼物的名称和数量，不显示金额，也不显示聊天内容。',
        ],
      },
      {
        title: '温馨提示',
        lines: ['送礼物请量力而行，礼物送出后不能退回。', '收礼人正在和你聊天时，会直接看到礼物特效。'],
      },
    ],
  })
