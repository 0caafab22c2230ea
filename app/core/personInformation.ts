import { LIGHTEST, SHORTEST } from './bodySize'

const numbers = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => String(first + index))

/**
 * The choices of profile fields and filters. Profiles store a choice as its position in the list, from 1 (0: not set).
 * So no entry may be moved or removed, not even the last three of `live`, which have nothing to do with housing. Height
 * and weight are stored differently: see `bodySize.ts`.
 */
export const PersonInformation = {
  screenAge: ['不限', '18~30岁', '31~37岁', '38~45岁', '46~55岁', '56岁以上'],
  constellation: [
    '摩羯座',
    '水瓶座',
    '双鱼座',
    '白羊座',
    '金牛座',
    '双子座',
    '巨蟹座',
    '狮子座',
    '处女座',
    '天秤座',
    '天蝎座',
    '射手座',
  ],
  work: [
    '销售',
    '人事行政',
    '贸易',
    '物流运输',
    '服务员',
    '个体经营',
    '金融',
    '建筑',
    '医疗',
    '传媒',
    '法律服务',
    '互联网',
    '教育培训',
    '政府单位',
    '在校大学生',
    '农林牧渔',
    '其它职业',
  ],
  /** In kilograms. */
  get weight() {
    return numbers(LIGHTEST, 120)
  },
  /** In centimetres. */
  get height() {
    return numbers(SHORTEST, 240)
  },
  education: ['小学', '初中', '职高', '高中', '专科', '本科', '硕士', '博士'],
  /** Per year, in yuan. */
  income: ['5万以下', '5~10万', '10~20万', '20~30万', '30~50万', '50~100万', '100万以上'],
  live: ['住自己买的房', '租房自住', '与人合租', '住宿舍', '与父母同住', '本科', '硕士', '博士'],
  emotionalState: ['单身', '恋爱中', '已婚', '离异', '丧偶'],
  /** Prices of a video call, in coins per minute. */
  vidp: ['30', '35', '40', '45', '50', '60', '70'],
  /** Prices of a voice call, in coins per minute. */
  voip: ['20', '25', '30', '35', '40', '50', '60'],
  sex: ['男', '女'],
  /** The labels of the information block of a user's page. */
  showInformation: ['ID', '所在地', '职业', '体重', '身高', '星座'],
}
