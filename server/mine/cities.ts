/** City, longitude, latitude. */
const CITIES: [string, number, number][] = [
  ['北京', 116.4, 39.9],
  ['上海', 121.5, 31.2],
  ['广州', 113.3, 23.1],
  ['深圳', 114.1, 22.5],
  ['杭州', 120.2, 30.3],
  ['南京', 118.8, 32.1],
  ['苏州', 120.6, 31.3],
  ['成都', 104.1, 30.7],
  ['重庆', 106.5, 29.6],
  ['武汉', 114.3, 30.6],
  ['长沙', 113.0, 28.2],
  ['西安', 108.9, 34.3],
  ['郑州', 113.6, 34.7],
  ['青岛', 120.4, 36.1],
  ['天津', 117.2, 39.1],
  ['沈阳', 123.4, 41.8],
  ['哈尔滨', 126.6, 45.8],
  ['厦门', 118.1, 24.5],
  ['昆明', 102.7, 25.0],
  ['大连', 121.6, 38.9],
  ['合肥', 117.3, 31.9],
  ['福州', 119.3, 26.1],
]

/** The city of the list that lies nearest, or null for what is no position. */
export function nearestCity(longitude: string, latitude: string): string | null {
  const [x, y] = [Number.parseFloat(longitude), Number.parseFloat(latitude)]
  if (Number.isNaN(x) || Number.isNaN(y)) return null
  const distance = ([, cx, cy]: (typeof CITIES)[number]) =>
    Math.hypot((x - cx) * Math.cos((y * Math.PI) / 180), y - cy)
  return CITIES.reduce((best, city) => (distance(city) < distance(best) ? city : best))[0]
}
