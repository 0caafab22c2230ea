/** Greetings of simulated people, and of users who have no approved greeting of their own. */
export const GREETINGS = [
  '你好呀，很高兴遇见你～',
  '嗨，看了你的资料，感觉我们会聊得来',
  '在忙吗？想和你认识一下',
  '今天过得怎么样？',
  '路过你的主页，忍不住来打个招呼',
  '你笑起来应该很好看吧😊',
  '可以做个朋友吗？',
  '缘分让我们遇见，不如聊聊？',
]

/** What simulated people write at the beginning of a call. */
export const IN_CALL = [
  '我这边不方便出声，打字陪你聊好吗😊',
  '嗨～我的麦克风不太灵，我们打字聊吧',
  '终于通上话了，好开心！旁边有人，我小声打字～',
]

export const QUICK_TEXTS = [
  '你好呀，可以认识一下吗？',
  '在干嘛呢？',
  '你平时喜欢做什么？',
  '今天心情怎么样？',
  '你是哪里人呀？',
  '周末一般怎么过？',
  '看到你就想打个招呼😊',
  '最近有什么好看的电影吗？',
]

export const COMMON_WORDS = [
  '刚刚在忙，现在有空啦',
  '早点休息，晚安～',
  '记得按时吃饭哦',
  '方便的话，给我听听你的声音？',
  '和你聊天很开心',
  '我先去忙一会儿，等下找你',
]
