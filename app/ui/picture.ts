/** The address of a picture that comes with the app: `picture('common/vp')`. */
export const picture = (name: string): string => `/res/image/${name}.svg`
