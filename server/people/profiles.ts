import { FEMALE } from '@contract/codes'
import { type Account, constellation } from '../account'
import { valueOf } from '../levels'
import { CAST, type CastRow } from './cast'
import { nickname } from './nicknames'
import { ABOUT, CITIES, LIKES, WISHES } from './phrases'
import { chance, pick } from './random'

const STUDENT = 15

/**
 * Makes up a person. The same index always gives the same person: first those in `CAST`, then combinations of
 * `phrases.ts`.
 */
export function seedPerson(index: number) {
  const [nickname, sex, birthday, town, work, height, tags, intro] = CAST[index] ?? combine(index)
  const is = (purpose: number, share: number) => chance(index, purpose) < share
  const between = (purpose: number, from: number, to: number) =>
    from + Math.floor(chance(index, purpose) * (to - from + 1))
  const woman = sex === FEMALE
  const student = work === STUDENT
  const older = Number(birthday.slice(0, 4)) < 1988
  const bodyMass = woman ? between(52, 185, 215) / 10 : between(52, 205, 245) / 10
  const profile: Partial<Account> = {
    nickname,
    sex,
    birthday,
    constellation: constellation(birthday),
    town,
    // Positions in lists of the app, which begin with 141 cm and 36 kg.
    height: height - 140,
    weight: Math.round(bodyMass * (height / 100) ** 2) - 35,
    work,
    education: student ? 6 : pick([4, 5, 5, 6, 6, 6, 7], index, 53),
    income: student ? 1 : between(54, 2, older ? 5 : 4),
    live: student ? 4 : pick(older ? [1, 1, 2] : [2, 2, 3, 5, 1], index, 55),
    emotional_state: /离异|离过/.test(intro) || (older && is(56, 0.5)) ? 4 : 1,
    tag: tags.join(','),
    intro,
    always_online: is(58, 0.3),
    real_person_auth: is(61, woman ? 0.75 : 0.5) ? 2 : 0,
    real_name_auth: is(62, 0.6) ? 2 : 0,
    charm: valueOf(woman ? between(63, 2, 18) : between(63, 0, 6)),
    wealth: valueOf(woman ? between(64, 0, 5) : between(64, 1, 20)),
    vidp: pick([30, 35, 40, 45, 50, 60], index, 65),
    voip: pick([20, 25, 30, 35, 40], index, 66),
    chatp: pick([2, 3, 4, 5, 6], index, 67),
    appovidp: pick([20, 25, 30, 35, 40], index, 68),
  }
  return {
    profile,
    /** Name of the clip in `voices/`, if there is one. */
    voice: is(50, 0.8) ? `${woman ? 'f' : 'm'}${between(51, 1, 8)}` : null,
    /** The number of pictures in the album. They show the portrait in scenes 1, 2 and so on. */
    albumSize: between(57, 2, 6),
    isNew: is(59, 0.15),
    isMember: is(60, 0.2),
  }
}

function combine(index: number): CastRow {
  const sex = chance(index, 70) < 0.6 ? 3 : 2
  // Nine of ten people are between 22 and 35.
  const age = chance(index, 71) < 0.8 ? 22 + chance(index, 72) * 14 : 20 + chance(index, 72) * 28
  const two = (n: number) => String(Math.floor(n)).padStart(2, '0')
  const birthday = `${2025 - Math.floor(age)}-${two(1 + chance(index, 73) * 12)}-${two(1 + chance(index, 74) * 28)}`
  const work = age < 23 ? STUDENT : pick([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 16, 17], index, 75)
  const height = Math.round((sex === FEMALE ? 155 : 169) + (chance(index, 76) + chance(index, 77)) * 8)
  const tags = new Set([78, 79, 80, 81].map((purpose) => pick(TAGS, index, purpose)))
  return [
    nickname(index),
    sex,
    birthday,
    pick(CITIES, index, 82),
    work,
    height,
    [...tags],
    introductionOf(index),
  ]
}

/** Tags that suit anybody. */
const TAGS = [2, 4, 8, 9, 15, 20, 24, 26, 29, 38, 41, 42, 43, 45, 46, 48, 49, 51, 52]

function introductionOf(index: number) {
  const about = pick(ABOUT, index, 83)
  const likes = pick(LIKES, index, 84)
  const wish = pick(WISHES, index, 85)
  return pick([about + likes, about + wish, likes + wish, about + likes + wish], index, 86)
}
