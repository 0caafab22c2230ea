type AwardTexts = Readonly<Record<number, string | undefined>>

export interface ReadingPrompt {
  /** How to read it. */
  title: string
  /** What to read. */
  value: string
}

const notWaiting = '先说好，我可没有在等你，\n只是刚好醒着，\n刚好有空，\n刚好想听你说说今天。'

const voiceText: readonly ReadingPrompt[] = [
  { title: '一本正经读出来☺️', value: notWaiting },
  {
    title: '深情的说出来🌟',
    value: '城市的灯一盏一盏熄了，\n我还留着一盏。\n不为照亮什么，\n只怕你来的时候找不到路。',
  },
  {
    title: '带着感情的说☺️',
    value: '今天的风很轻，云也走得很慢，\n我把路上的好天气都记了下来，\n等见到你，一件一件讲给你听。',
  },
  {
    title: '深情的说出来🌟',
    value: '从前我以为，喜欢是一场大雨。\n遇见你才知道，\n它是雨停以后，\n有人还愿意陪我慢慢走回家。',
  },
  {
    title: '试着饱含深情的读出来',
    value: '如果有一天你走累了，\n就回头看一看。\n山还在那里，月亮还在那里，\n我也在那里。',
  },
  {
    title: '试着傲娇的说😭',
    value: '谁想你了？\n我只是把你的消息看了三遍，\n怕漏掉一个标点而已。\n……好吧，是五遍。',
  },
  {
    title: '带着豪情壮志读一下🐸',
    value: '山高水远，我敢去闯，\n风大雨大，我敢去扛！\n等我翻过这座山，\n就把最亮的那颗星指给你看！',
  },
  {
    title: '试着傲娇的说😭',
    value: '我才不是特意来接你的，\n只是刚好多带了一把伞。\n快走啦，淋湿了我可不心疼。\n……最多心疼一小会儿。',
  },
]

const sayHelloVoiceText: readonly ReadingPrompt[] = [
  {
    title: '试着傲娇的说😭',
    value: '喂，别误会，\n我可不是见谁都打招呼的。\n你是今天的第一个，\n也是最后一个。',
  },
  {
    title: '带着感情的说☺️',
    value: '你好呀，\n不知道你那边天黑了没有。\n如果今天有点累，\n就让我的声音陪你坐一会儿。',
  },
  {
    title: '用萝莉音说😍',
    value: '叮咚，你的快递到啦！\n里面有一朵云、一颗糖，\n还有一句热乎乎的你好，\n请签收哦～',
  },
  {
    title: '认真脸跟你讲哦😤',
    value: '我认真跟你讲哦，\n饭要按时吃，觉要好好睡，\n开心的事要有人分享。\n前两件归你，最后一件归我。',
  },
  {
    title: '试着傲娇的说😭',
    value: '我就是路过，顺便说声你好。\n你要是不回，我也不会难过，\n顶多……\n再路过一次。',
  },
  {
    title: '带着豪情壮志读一下🐸',
    value: '天地辽阔，人海茫茫，\n偏偏让我遇见了你！\n来，报上名来，\n从此山川湖海，你我同行！',
  },
  {
    title: '用萝莉音说😍',
    value: '报告！今天的月亮又圆又亮，\n像一块刚出炉的小饼干。\n我够不着，\n就先分你看一眼吧～',
  },
  { title: '试着傲娇的说😭', value: notWaiting },
]

/** Fixed lists that several screens share. Requests send the 1-based position of a chosen contact kind or report reason. */
export const System = {
  AWARD_TYPE_TO_TEXT: {
    1: '金豆',
    2: '积分',
    3: '礼物',
    4: '道具',
    5: '聊天卡',
    6: '搭讪卡',
    7: '视频券',
    8: '匹配券',
  } as AwardTexts,

  /** Names of pictures in res/image/common/. */
  AWARD_TYPE_TO_IMAGE: {
    1: 'coin',
    2: 'score',
    3: 'coin',
    4: 'coin',
    5: 'chat_card',
    6: 'accost_card',
    7: 'private_coupon',
    8: 'grab_coupon',
  } as AwardTexts,

  AWARD_TYPE_TO_UNIT_TEXT: {
    1: '',
    2: '',
    3: '个',
    4: '天',
    5: '张',
    6: '张',
    7: '张',
    8: '张',
  } as AwardTexts,

  GIFT_NUM_DESC: [
    { key: '1', desc: '一见倾心', num: 1 },
    { key: '10', desc: '十全十美', num: 10 },
    { key: '30', desc: '三生有幸', num: 30 },
    { key: '66', desc: '六七大顺', num: 66 },
    { key: '188', desc: '要抱抱', num: 188 },
    { key: '520', desc: '我爱你', num: 520 },
    { key: '1314', desc: '一生一世', num: 1314 },
    { key: '3344', desc: '生生世世', num: 3344 },
  ],

  /** Takes the configured display word of the messaging app. */
  CONTACT_TYPE: (messagingApp: string) => ['手机号', `${messagingApp}号`, 'QQ号'],

  REPORT_TYPE: [
    '涉及政治',
    '色情低俗内容',
    '未成年',
    '传播危害未成年身心健康内容',
    '广告营销信息',
    '不文明语言',
    '诈骗恶意诱导',
    '其他',
  ],

  /** What to read for the voice introduction. */
  VOICE_TEXT: voiceText,
  /** What to read for the voice greeting. */
  SAY_HELLO_VOICE_TEXT: sayHelloVoiceText,
}
