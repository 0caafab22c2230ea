import { type Codec, list } from './codec'

/** A reply that is a list, without a record around it. An empty text is read as an empty list. */
export const bareList = /* @__NO_SIDE_EFFECTS__ */ <T>(element: Codec<T>): Codec<T[]> => {
  const elements = list(element)
  return { read: (value) => (value === '' ? [] : elements.read(value)), write: elements.write }
}
