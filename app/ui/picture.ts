/** The small pictures on the cards of people come with the code: dozens of them show at once. */
const own = import.meta.glob<string>(
  [
    '../assets/res/image/common/{guanfang,newuser,real_name,real_people}.svg',
    '../assets/res/image/{vp/vp,friend/phone,system/voice_bar,system/voice_bar_playing}.svg',
  ],
  { query: '?raw', import: 'default', eager: true },
)

/** Part of the addresses, so that browsers may keep the pictures. */
const VERSION: string = import.meta.env.PICTURES ?? ''

/** The address of a picture that comes with the app: `picture('common/vp')`. */
export function picture(name: string): string {
  const drawing = own[`../assets/res/image/${name}.svg`]
  return drawing ? `data:image/svg+xml,${encodeURIComponent(drawing)}` : `/res/image/${name}.svg${VERSION}`
}

/** Fetches pictures before they are shown. */
export function fetchPictures(...names: string[]): void {
  for (const name of names) new Image().src = picture(name)
}
