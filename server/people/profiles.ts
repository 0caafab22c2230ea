import { CAST, type CastRow } from './cast'
import { ABOUT, CITIES, LIKES, NAME_ENDS, NAME_STARTS, WISHES } from './phrases'
import { chance, pick } from './random'
import { VOICES } from './voices'

/** Choice fields are positions in the app's own lists, counted from 1. */
export interface SeedPerson {
  nickname: string
  /** 2 male, 3 female */
  sex: 2 | 3
  /** YYYY-MM-DD */
  birthday: string
  city: string
  province: string
  /** 1 is 140 cm. */
  height: number
  /** 1 is 35 kg. */
  weight: number
  constellation: number
  work: number
  education: number
  income: number
  live: number
  emotionalState: number
  /** Numbers of the profile tags, in the order chosen. */
  tags: number[]
  introduction: string
  /** Name of the clip in `voices/` without its ending; '' for none. */
  voice: string
  /** Seconds; 0 without a clip. */
  voiceDuration: number
  /** Pictures in the album: scenes 1 to this number of the person's portrait. */
  albumSize: number
  online: boolean
  newUser: boolean
  member: boolean
  realPerson: boolean
  realName: boolean
  charmLevel: number
  wealthLevel: number
  /** 金豆 per minute of video and of voice call, and per text message. */
  videoPrice: number
  voicePrice: number
  chatPrice: number
}

const STUDENT = 15

/** The same index always gives the same person; the first ones are written by hand, the others put together. */
export function seedPerson(index: number): SeedPerson {
  const [nickname, sex, birthday, city, work, height, tags, introduction] = CAST[index] ?? combine(index)
  const is = (purpose: number, share: number) => chance(index, purpose) < share
  const between = (purpose: number, from: number, to: number) =>
    from + Math.floor(chance(index, purpose) * (to - from + 1))
  const woman = sex === 3
  const student = work === STUDENT
  const older = Number(birthday.slice(0, 4)) < 1988
  const voice = is(50, 0.8) ? `${woman ? 'f' : 'm'}${between(51, 1, 8)}` : ''
  const bodyMass = woman ? between(52, 185, 215) / 10 : between(52, 205, 245) / 10
  return {
    nickname,
    sex,
    birthday,
    city,
    province: CITIES[city]!,
    height: height - 139,
    weight: Math.round(bodyMass * (height / 100) ** 2) - 34,
    constellation: constellationOf(birthday),
    work,
    education: student ? 6 : pick([4, 5, 5, 6, 6, 6, 7], index, 53),
    income: student ? 1 : between(54, 2, older ? 5 : 4),
    live: student ? 4 : pick(older ? [1, 1, 2] : [2, 2, 3, 5, 1], index, 55),
    emotionalState: /离异|离过/.test(introduction) || (older && is(56, 0.5)) ? 4 : 1,
    tags: [...tags],
    introduction,
    voice,
    voiceDuration: VOICES[voice] ?? 0,
    albumSize: between(57, 2, 6),
    online: is(58, 0.3),
    newUser: is(59, 0.15),
    member: is(60, 0.2),
    realPerson: is(61, woman ? 0.75 : 0.5),
    realName: is(62, 0.6),
    charmLevel: woman ? between(63, 2, 18) : between(63, 0, 6),
    wealthLevel: woman ? between(64, 0, 5) : between(64, 1, 20),
    videoPrice: pick([30, 35, 40, 45, 50, 60], index, 65),
    voicePrice: pick([20, 25, 30, 35, 40], index, 66),
    chatPrice: pick([2, 3, 4, 5, 6], index, 67),
  }
}

function combine(index: number): CastRow {
  const sex = chance(index, 70) < 0.6 ? 3 : 2
  // Two draws of three fall between 22 and 35.
  const age = chance(index, 71) < 0.8 ? 22 + chance(index, 72) * 14 : 20 + chance(index, 72) * 28
  const two = (n: number) => String(Math.floor(n)).padStart(2, '0')
  const birthday = `${2025 - Math.floor(age)}-${two(1 + chance(index, 73) * 12)}-${two(1 + chance(index, 74) * 28)}`
  const work = age < 23 ? STUDENT : pick([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 16, 17], index, 75)
  const height = Math.round((sex === 3 ? 155 : 169) + (chance(index, 76) + chance(index, 77)) * 8)
  const tags = new Set([78, 79, 80, 81].map((purpose) => pick(TAGS, index, purpose)))
  return [
    nicknameOf(index),
    sex,
    birthday,
    pick(Object.keys(CITIES), index, 82),
    work,
    height,
    [...tags],
    introductionOf(index),
  ]
}

/** Tags that suit anybody. */
const TAGS = [2, 4, 8, 9, 15, 20, 24, 26, 29, 38, 41, 42, 43, 45, 46, 48, 49, 51, 52]

/** Steps through all pairs of words before one comes again. */
function nicknameOf(index: number) {
  const pair = (index * 1597) % (NAME_STARTS.length * NAME_ENDS.length)
  return NAME_STARTS[pair % NAME_STARTS.length]! + NAME_ENDS[Math.floor(pair / NAME_STARTS.length)]!
}

function introductionOf(index: number) {
  const about = pick(ABOUT, index, 83)
  const likes = pick(LIKES, index, 84)
  const wish = pick(WISHES, index, 85)
  return pick([about + likes, about + wish, likes + wish, about + likes + wish], index, 86)
}

/** The day of each month on which the next sign begins; signs are counted from 摩羯座, which January opens. */
const NEXT_SIGN = [20, 19, 21, 20, 21, 22, 23, 23, 23, 24, 23, 22]

function constellationOf(birthday: string) {
  const [, month, day] = birthday.split('-').map(Number) as [number, number, number]
  return day < NEXT_SIGN[month - 1]! ? month : (month % 12) + 1
}
