const FIRST = [
  '晚风',
  '南山',
  '云边',
  '星河',
  '初夏',
  '林间',
  '海盐',
  '青柠',
  '半糖',
  '月下',
  '清晨',
  '北岸',
  '秋日',
  '微醺',
  '远方',
  '竹影',
]
const SECOND = [
  '听雨',
  '少年',
  '有约',
  '入梦',
  '来信',
  '小鹿',
  '的猫',
  '漫步',
  '知夏',
  '归人',
  '拾光',
  '煮茶',
  '温柔',
  '旅人',
  '放晴',
]

/** The suggestion with this id; ids run from 1 to `NICKNAMES`. */
export const nickname = (id: number) =>
  FIRST[(id - 1) % FIRST.length]! + SECOND[Math.floor((id - 1) / FIRST.length)]!

export const NICKNAMES = FIRST.length * SECOND.length
