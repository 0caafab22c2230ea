/** In degrees. */
export interface Place {
  longitude: number
  latitude: number
}

// oxfmt-ignore
const CITIES: Record<string, [longitude: number, latitude: number]> = {
  北京: [116.4, 39.9], 上海: [121.47, 31.23], 天津: [117.2, 39.12], 重庆: [106.55, 29.56], 成都: [104.07, 30.66],
  绵阳: [104.68, 31.47], 乐山: [103.77, 29.55], 杭州: [120.16, 30.28], 宁波: [121.55, 29.87], 温州: [120.7, 28],
  绍兴: [120.58, 30], 南京: [118.8, 32.06], 苏州: [120.59, 31.3], 无锡: [120.31, 31.49], 常州: [119.97, 31.81],
  徐州: [117.28, 34.2], 广州: [113.26, 23.13], 深圳: [114.06, 22.54], 佛山: [113.12, 23.02], 东莞: [113.75, 23.02],
  珠海: [113.58, 22.27], 长沙: [112.94, 28.23], 株洲: [113.13, 27.83], 岳阳: [113.13, 29.36], 武汉: [114.3, 30.59],
  宜昌: [111.29, 30.69], 襄阳: [112.12, 32.01], 福州: [119.3, 26.07], 厦门: [118.09, 24.48], 泉州: [118.68, 24.87],
  济南: [117.12, 36.65], 青岛: [120.38, 36.07], 烟台: [121.45, 37.46], 西安: [108.94, 34.34], 咸阳: [108.71, 34.33],
  郑州: [113.63, 34.75], 洛阳: [112.45, 34.62], 合肥: [117.23, 31.82], 芜湖: [118.43, 31.35], 昆明: [102.83, 24.88],
  大理: [100.27, 25.61], 丽江: [100.23, 26.86], 沈阳: [123.43, 41.81], 大连: [121.61, 38.91], 南昌: [115.86, 28.68],
  九江: [116, 29.7], 南宁: [108.37, 22.82], 桂林: [110.29, 25.27], 石家庄: [114.51, 38.04], 保定: [115.46, 38.87],
  贵阳: [106.63, 26.65], 海口: [110.2, 20.04], 三亚: [109.51, 18.25], 哈尔滨: [126.53, 45.8], 长春: [125.32, 43.82],
  太原: [112.55, 37.87], 兰州: [103.83, 36.06], 银川: [106.23, 38.49],
}

/** The radius, in kilometres. */
const EARTH = 6371
/** In degrees, about two kilometres. The places of users are not stored more exactly. */
const GRID = 0.02

const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Reads the position that an app has sent. Null if it is not valid. */
export function readPlace(longitude: string, latitude: string): Place | null {
  const [x, y] = [longitude, latitude].map((text) => (text.trim() === '' ? Number.NaN : Number(text)))
  return Math.abs(x!) <= 180 && Math.abs(y!) <= 90 ? { longitude: x!, latitude: y! } : null
}

/** Makes a place less exact, by rounding it to multiples of `GRID`. */
export function coarse({ longitude, latitude }: Place): Place {
  const round = (degrees: number) => Math.round(degrees / GRID) * GRID
  return { longitude: round(longitude), latitude: round(latitude) }
}

/** In whole kilometres, at least 1. */
export function distance(from: Place, to: Place): number {
  const half = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2
  const share =
    half(to.latitude - from.latitude) +
    Math.cos(radians(from.latitude)) * Math.cos(radians(to.latitude)) * half(to.longitude - from.longitude)
  return Math.max(1, Math.round(2 * EARTH * Math.asin(Math.sqrt(share))))
}

export function placeOf(city: string): Place | null {
  const [longitude, latitude] = CITIES[city] ?? []
  return longitude === undefined ? null : { longitude, latitude: latitude! }
}

/** The name of the nearest city in `CITIES`. */
export const nearestCity = (place: Place): string =>
  Object.keys(CITIES).reduce((best, city) =>
    distance(place, placeOf(city)!) < distance(place, placeOf(best)!) ? city : best,
  )
