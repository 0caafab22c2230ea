export interface Play {
  /** The name of the folder with the episodes. */
  code: string
  name: string
  desc: string
  /** The number of the last episode that everybody may watch. Later ones are for members. */
  free: number
  /** The id of the account that publishes the drama. */
  publisher: number
  /** The portrait seeds of the woman and of the man. */
  leads: [number, number]
  /** The scenes for `portrait`, which give background and clothes. Each is used for several episodes in a row. */
  scenes: number[]
  /** For each episode, what the woman says, and what the man answers. */
  episodes: [string, string][]
}

/** The dramas. Each sentence is on the screen for two seconds. */
export const plays: Play[] = [
  {
    code: 'letter',
    name: '第十三封信',
    desc: '没有署名的信，亮起的灯塔，和隔壁的他。',
    free: 3,
    publisher: 1002,
    leads: [3, 16],
    scenes: [2, 5, 3, 4, 1, 7, 9],
    episodes: [
      ['又有人把信放在我门口', '这是第几封了？'],
      ['第十三封，还是没有署名', '字迹有点眼熟'],
      ['信里说，今晚去灯塔', '我陪你去'],
      ['灯塔十年没亮过了', '今晚它亮了'],
      ['墙上怎么有我的照片？', '是你六岁那年'],
      ['谁会一直留着它？', '只有你外婆'],
      ['外婆早就搬走了', '她可能没走远'],
      ['这把钥匙是开哪里的？', '码头的旧邮局'],
      ['一整柜没寄出的信', '收信人都是你'],
      ['为什么不寄给我？', '也许怕你难过'],
      ['最后一封写着地址', '就在我家隔壁'],
      ['你早就知道，对不对？', '我答应过她不说'],
      ['所以信是你放的？', '前十二封是我'],
      ['那第十三封呢？', '不是我写的'],
      ['楼下有人在等我们', '先别开灯'],
      ['是邮局的老局长！', '他认得这把钥匙'],
      ['他说外婆在岛上', '明早有船'],
      ['风太大，船不开了', '我会开船'],
      ['你什么时候学的？', '为了有一天带你去'],
      ['岛上的灯也亮着', '她在等你'],
      ['外婆，我来了', '我在门口等'],
      ['她说信是写给勇气的', '你收到了吗？'],
      ['收到了，晚了十年', '不晚'],
      ['那你的信呢？', '还在口袋里'],
      ['念给我听', '我怕念错'],
      ['第一句是什么？', '我从第一封就喜欢你'],
      ['这句不用念，我看得出', '第十四封，你来写'],
      ['好，明天放在你门口', '我等着'],
    ],
  },
  {
    code: 'noodles',
    name: '深夜面馆',
    desc: '凌晨四点的面馆，只等一个迟到十年的人。',
    free: 4,
    publisher: 1003,
    leads: [22, 19],
    scenes: [1, 11, 21],
    episodes: [
      ['老板，还有面吗？', '打烊了。不过你坐吧'],
      ['我今天被辞退了', '那加个蛋，不收钱'],
      ['你怎么不问为什么？', '面要趁热吃'],
      ['我想跟你学做面', '凌晨四点来和面'],
      ['四点，我到了', '你迟到了十年'],
      ['这话什么意思？', '十年前你也说要学'],
      ['你是隔壁班的小北！', '终于认出来了'],
      ['这碗面叫什么？', '还没起名，等你'],
      ['有人要买下这家店', '不卖'],
      ['他们出三倍的价钱', '买不到凌晨四点'],
      ['那我们一起守着它', '工资只有面'],
      ['名字想好了，叫重逢', '明天写上菜单'],
    ],
  },
  {
    code: 'guard',
    name: '保安先生今天也在装',
    desc: '全公司只有她敢骂他，因为她不知道他是谁。',
    free: 8,
    publisher: 1004,
    leads: [10, 7],
    scenes: [8, 6],
    episodes: [
      ['保安也来开会？', '我来看看灯关了没有'],
      ['合同你也看得懂？', '第三页少了一个零'],
      ['你怎么知道密码？', '是我生日'],
      ['董事长今天要来！', '他已经到了'],
      ['你就是董事长？', '白天是，晚上看门'],
      ['那我昨天骂你……', '骂得有道理'],
      ['我是不是被开除了？', '你升职了，来管门'],
      ['全公司都在传我们', '让他们下班再传'],
    ],
  },
]
