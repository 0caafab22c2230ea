/** Small pictures that are part of the code, since the cards of people show dozens of them at the same time. */
const drawings = import.meta.glob<string>(
  [
    '../assets/res/image/common/{guanfang,newuser,real_name,real_people}.svg',
    '../assets/res/image/{vp/vp,friend/phone,system/voice_bar}.svg',
  ],
  { query: '?raw', import: 'default', eager: true },
)

const own = new Map(
  Object.entries(drawings).map(([path, drawing]) => [
    path.slice('../assets/res/image/'.length, -'.svg'.length),
    `data:image/svg+xml,${encodeURIComponent(drawing)}`,
  ]),
)

/** Added to the address of each picture file. It changes with the pictures, so that browsers may cache them forever. */
const VERSION: string = import.meta.env.PICTURES ?? ''

/** The address of a picture that comes with the app: `picture('common/coin')`. */
export const picture = (name: string): string => own.get(name) ?? `/res/image/${name}.svg${VERSION}`

/** Fetches pictures before they are shown. */
export function fetchPictures(...names: string[]): void {
  for (const name of names) new Image().src = picture(name)
}
