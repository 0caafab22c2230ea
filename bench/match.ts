import type { TestApp } from '../e2e/app'
import { Couple, idOf } from '../e2e/couple'
import { median, ms, type Row } from './row'

const MATCHES = 5

/** Matches a man with a waiting woman. Returns the milliseconds from the answer of her app until he sees her video. */
async function match({ man, woman }: Couple): Promise<number> {
  for (const page of [woman, man]) {
    await page.locator('[data-page=ROOT]:not([inert])').getByText('视频匹配').click()
    await page.getByText('开始匹配').waitFor()
  }
  await woman.getByText('开始匹配').click()
  await woman.getByText('后台等待').waitFor()
  const answer = woman.waitForRequest('**/grab_chat/answer')
  const seen = man.waitForFunction(() => {
    const videos = [...document.querySelectorAll<HTMLVideoElement>('[data-page=CALL_MAIN_PAGE] video')]
    const isDrawn = videos.some((video) => video.clientWidth > innerWidth / 2 && video.currentTime > 0)
    return isDrawn && Date.now()
  })
  await man.getByText('开始匹配').click()
  const request = await answer
  const time = Number(await (await seen).jsonValue())
  await request.response()
  return time - request.timing().startTime
}

export async function matchRows(app: TestApp): Promise<Row[]> {
  const couple = await Couple.meet(app)
  const { man, woman } = couple
  await app.dev('account', { id: await idOf(man), coin: 10_000 })
  await app.dev('account', { id: await idOf(woman), real_name_auth: 2 })
  await woman.reload()
  const times: number[] = []
  for (let count = 0; count < MATCHES; count++) {
    times.push(await match(couple))
    await couple.hangUp(man)
    await couple.over(man, woman)
  }
  return [
    { what: 'from the answer of a waiting woman to her picture', value: ms(median(times)), aim: '700 ms' },
  ]
}
