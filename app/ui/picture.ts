/** The address of a picture that comes with the app: `picture('common/vp')`. */
export const picture = (name: string): string => `/res/image/${name}.svg`

/** Fetches pictures before they are shown. */
export function fetchPictures(...names: string[]): void {
  for (const name of names) new Image().src = picture(name)
}
