import { FEMALE, type Sex } from '@contract/codes'
import { chance, pick, rotate } from '../random'

export interface Look {
  seed: number
  sex: Sex
  skin: { light: string; base: string; shade: string; line: string; lip: string }
  hair: { dark: string; base: string; light: string; lash: string; brow: string }
  /** What makes faces different: sizes in pixels, the tilt of the brows in degrees, and colours. */
  face: {
    cheek: number
    jaw: number
    chin: number
    eye: number
    eyeGap: number
    browTilt: number
    lipstick: string
    iris: string
  }
  pose: { turn: number; tilt: number; zoom: number; eyesClosed: boolean; mouth: 'smile' | 'laugh' }
}

const skin = (light: string, base: string, shade: string, line: string, lip: string) => ({
  light,
  base,
  shade,
  line,
  lip,
})
const SKINS = [
  skin('#fff0e4', '#fddcc6', '#eeb294', '#a8614a', '#dc8a7c'),
  skin('#ffe9d6', '#f9d0b0', '#e3a27c', '#9a573d', '#d27c6c'),
  skin('#fff2ea', '#ffe1d3', '#f2b9a6', '#ad6656', '#e08f88'),
  skin('#fbdcbd', '#efbf97', '#d18f66', '#87492f', '#c06d5b'),
  skin('#ffeddc', '#fbd6ba', '#e9aa88', '#a05c44', '#d98474'),
  skin('#eec39b', '#d9a074', '#b57749', '#6d3a22', '#ad5d4c'),
  skin('#ffeee2', '#fcd9c4', '#eaae94', '#a45f4b', '#dd8779'),
]

const hair = (dark: string, base: string, light: string, lash = '#231617', brow = base) => ({
  dark,
  base,
  light,
  lash,
  brow,
})
const BLACK = hair('#15121a', '#2b2630', '#6a6072')
const DARK_BROWN = hair('#24161a', '#41292a', '#8a5f52')
const CHESTNUT = hair('#3d1f1a', '#6b3a2b', '#b9775a')
const CARAMEL = hair('#5c3420', '#96603a', '#dba974', '#2f1b16', '#7a4b2f')
const MILK_TEA = hair('#4d3024', '#8a5f46', '#d3a684', '#2a1c1a', '#644a3e')
const WINE = hair('#36111c', '#6a2233', '#b95a66', '#271317', '#52222b')
const ROSE = hair('#8b4657', '#cf8494', '#f8c6cc', '#3a2023', '#8d5059')
const HONEY = hair('#8a5a2c', '#cf9a58', '#f7d9a0', '#3a241a', '#946537')
const INK_BLUE = hair('#131c33', '#2a3a5e', '#6f86b4', '#1a1a26', '#2a3146')
const WOMEN_HAIR = [
  DARK_BROWN,
  CARAMEL,
  BLACK,
  CHESTNUT,
  ROSE,
  DARK_BROWN,
  MILK_TEA,
  BLACK,
  WINE,
  HONEY,
  INK_BLUE,
]
const MEN_HAIR = [BLACK, DARK_BROWN, CHESTNUT, BLACK, DARK_BROWN, MILK_TEA, BLACK]

/** The face follows from the seed alone; pose and expression change with the scene. */
export function lookOf(seed: number, sex: Sex, scene: number): Look {
  const spread = (purpose: number, range: number) => Math.round((chance(seed, purpose) * 2 - 1) * range)
  const shot = seed * 62 + scene * 2 + sex
  const eyesClosed = chance(shot, 11) < 0.1
  return {
    seed,
    sex,
    skin: rotate(SKINS, seed, 3),
    hair: sex === FEMALE ? rotate(WOMEN_HAIR, seed, 4) : rotate(MEN_HAIR, seed, 2),
    face: {
      cheek: spread(1, 4),
      jaw: spread(2, 5),
      chin: spread(3, 5),
      eye: chance(seed, 4) * 4,
      eyeGap: 43 + spread(5, 2),
      browTilt: spread(6, 3),
      lipstick: pick(['#e2716f', '#d9605f', '#e88a80', '#cf5160', '#e57f86'], seed, 7),
      iris: pick(['#6b3f2a', '#4d2d22', '#7d5233', '#3d2a2a', '#5b4632'], seed, 8),
    },
    pose: {
      turn: Math.round((chance(shot, 12) * 2 - 1) * 8),
      tilt: Math.round((chance(shot, 13) * 2 - 1) * (sex === FEMALE ? 6 : 4)),
      zoom: 1.38 + chance(shot, 14) * 0.2,
      eyesClosed,
      mouth: eyesClosed || chance(shot, 15) < 0.4 ? 'laugh' : 'smile',
    },
  }
}
