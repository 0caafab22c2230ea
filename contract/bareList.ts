import { type Codec, list } from './codec'

/** A list without a record around it; an empty text means that there is none. */
export const bareList = /* @__NO_SIDE_EFFECTS__ */ <T>(element: Codec<T>): Codec<T[]> => {
  const elements = list(element)
  return { read: (value) => (value === '' ? [] : elements.read(value)), write: elements.write }
}
