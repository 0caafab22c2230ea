import { expect, test } from 'vitest'
import { coarse, distance, nearestCity, placeOf, readPlace } from './places'

const at = (longitude: number, latitude: number) => ({ longitude, latitude })

test('distances between cities are right to 2 %, also across the date line', () => {
  const cases: [from: string, to: string, kilometres: number][] = [
    ['上海', '上海', 1],
    ['上海', '苏州', 84],
    ['北京', '上海', 1067],
    ['三亚', '哈尔滨', 3410],
  ]
  for (const [from, to, expected] of cases) {
    const kilometres = distance(placeOf(from)!, placeOf(to)!)
    expect(Math.abs(kilometres - expected) / expected, `${from} – ${to}: ${kilometres}`).toBeLessThan(0.02)
  }
  expect(distance(at(179.99, 0), at(-179.99, 0)), 'across the date line').toBe(2)
})

test('a position is checked, made less exact and assigned to the nearest city', () => {
  const texts: [string, string, unknown][] = [
    ['121.4737', '31.2304', at(121.4737, 31.2304)],
    ['', '31.2', null],
    ['181', '31.2', null],
    ['121', '90.1', null],
    ['121.4x', '31', null],
  ]
  for (const [longitude, latitude, expected] of texts)
    expect(readPlace(longitude, latitude), `${longitude} ${latitude}`).toEqual(expected)
  expect(coarse(at(121.4737, 31.2304))).toEqual(coarse(at(121.4895, 31.2489)))
  expect([at(121.3, 31.1), at(2.35, 48.86)].map(nearestCity)).toEqual(['上海', '银川'])
})
