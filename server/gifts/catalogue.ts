import type { BoxInfoItem, GiftItem } from '@contract/records/gifts'
import { FILES_ROOT } from '../media/files'

/** `gift_type` of a gift. */
export const ORDINARY = 1
export const BLIND_BOX = 2

/** `tag` of a gift. */
const LIMITED = 2
const RARE = 3
const EXCLUSIVE = 4

/** The full-screen animations, each shared by several gifts. */
type Effect = 'pop' | 'petals' | 'hearts' | 'party' | 'journey' | 'palace' | 'box'

/** The id of the cheapest blind box. */
export const FIRST_BOX = 101

type Extras = Partial<Pick<GiftItem, 'tag' | 'limit_intimacy'>>

/** How many pieces can be given together, by the price of one piece. */
function mostOf(price: number): number {
  if (price < 10) return 3344
  if (price < 50) return 1314
  if (price < 100) return 520
  if (price < 300) return 188
  return price < 1000 ? 66 : 10
}

const pictureOfGift = (name: string) => `${FILES_ROOT}gifts/${name}.webp`
const effectNamed = (name: Effect) => `${FILES_ROOT}effects/${name}.svga`

function gift(
  id: number,
  picture: string,
  name: string,
  price: number,
  effect: Effect,
  extras: Extras = {},
): GiftItem {
  return {
    id,
    name,
    icon: pictureOfGift(picture),
    animation: effectNamed(effect),
    desc: '',
    show_detail: 0,
    price,
    tag: 1,
    gift_type: effect === 'box' ? BLIND_BOX : ORDINARY,
    type: 1,
    get_type: 1,
    limit_intimacy: 0,
    limit_send_num: effect === 'box' ? 1 : mostOf(price),
    knapsack_num: null,
    ...extras,
  }
}

/** Everything that can be given, in the order of the panel. */
export const gifts: readonly GiftItem[] = [
  gift(1, 'heart', '小心心', 1, 'hearts'),
  gift(2, 'lollipop', '棒棒糖', 2, 'pop'),
  gift(3, 'daisy', '小雏菊', 5, 'petals'),
  gift(4, 'milk_tea', '元气奶茶', 9, 'pop'),
  gift(5, 'rose', '玫瑰', 10, 'petals'),
  gift(6, 'doughnut', '甜甜圈', 15, 'pop'),
  gift(7, 'kiss', '么么哒', 18, 'hearts'),
  gift(FIRST_BOX, 'lucky_box', '幸运盲盒', 20, 'box'),

  gift(8, 'balloon', '告白气球', 26, 'party'),
  gift(9, 'ice_cream', '夏日甜筒', 30, 'pop'),
  gift(10, 'love_letter', '一封情书', 52, 'hearts', { limit_intimacy: 5 }),
  gift(11, 'sunflower', '向阳花', 66, 'petals'),
  gift(12, 'cake', '草莓蛋糕', 68, 'party'),
  gift(13, 'bear', '抱抱熊', 88, 'hearts'),
  gift(14, 'lipstick', '心动口红', 99, 'pop'),
  gift(102, 'heart_box', '心动盲盒', 100, 'box'),

  gift(15, 'cheers', '干杯', 128, 'party'),
  gift(16, 'cupid', '丘比特之箭', 188, 'hearts', { limit_intimacy: 15 }),
  gift(17, 'bouquet', '满天花束', 199, 'petals'),
  gift(18, 'champagne', '庆功香槟', 288, 'party'),
  gift(19, 'star', '摘星星', 333, 'palace'),
  gift(20, 'unicorn', '独角兽', 388, 'palace', { tag: RARE }),
  gift(21, 'slipper', '水晶鞋', 499, 'palace'),
  gift(103, 'star_box', '星愿盲盒', 500, 'box', { tag: LIMITED }),

  gift(22, 'ring', '一生一世', 520, 'palace', { tag: EXCLUSIVE, limit_intimacy: 30 }),
  gift(23, 'carousel', '旋转木马', 666, 'party'),
  gift(24, 'ferris_wheel', '摩天轮', 888, 'party'),
  gift(25, 'race_car', '极速跑车', 999, 'journey'),
  gift(26, 'crown', '加冕', 1314, 'palace'),
  gift(27, 'yacht', '私人游艇', 1888, 'journey', { tag: RARE }),
  gift(28, 'rocket', '奔月火箭', 2888, 'journey', { tag: LIMITED }),
  gift(29, 'castle', '童话城堡', 5000, 'palace', { tag: EXCLUSIVE, limit_intimacy: 30 }),
]

export const giftOf = (id: number) => gifts.find((gift) => gift.id === id)

/** The fields of a gift in its chat message. */
export const partsOf = ({ name, icon, animation }: GiftItem, num: number) => ({
  name,
  num,
  link: icon,
  svg_link: animation,
})

/** The gift in a greeting. It costs nothing. */
export const greetingGift = partsOf(giftOf(3)!, 1)

/** The gifts that may be in a blind box, each with its chance in thousandths, the most precious first. */
type Prizes = [gift: number, rate: number][]

const prizes: Record<number, Prizes> = {
  [FIRST_BOX]: [
    [14, 5],
    [13, 10],
    [11, 25],
    [9, 60],
    [8, 130],
    [7, 250],
    [6, 300],
    [5, 220],
  ],
  102: [
    [22, 5],
    [20, 15],
    [17, 30],
    [16, 40],
    [15, 110],
    [14, 200],
    [13, 250],
    [12, 350],
  ],
  103: [
    [29, 1],
    [27, 6],
    [26, 23],
    [25, 50],
    [23, 160],
    [21, 250],
    [20, 250],
    [19, 260],
  ],
}

/** What a box may hold, the most precious first. The chances add up to 1,000. */
export const prizesOf = (box: number): BoxInfoItem[] =>
  (prizes[box] ?? []).map(([gift_id, rate], index, { length }) => ({
    id: box * 100 + index,
    box_id: box,
    gift_id,
    level: giftOf(gift_id)!.price > giftOf(box)!.price ? 2 : 1,
    rate: String(rate),
    sort: length - index,
    num: 1,
  }))

/** Draws a prize. `chance` is a random number from 0 up to 1. */
export function draw(box: number, chance: number): GiftItem {
  let left = chance * 1000
  const drawn = prizes[box]!.find(([, rate]) => (left -= rate) < 0)!
  return giftOf(drawn[0])!
}
