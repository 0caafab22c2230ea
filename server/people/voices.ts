/** Length in seconds of each clip in `voices/`: f1 to f8 are women, m1 to m8 men. */
export const VOICES: Readonly<Record<string, number>> = {
  f1: 8,
  f2: 8,
  f3: 7,
  f4: 4,
  f5: 8,
  f6: 5,
  f7: 6,
  f8: 7,
  m1: 6,
  m2: 8,
  m3: 8,
  m4: 7,
  m5: 7,
  m6: 8,
  m7: 6,
  m8: 6,
}
