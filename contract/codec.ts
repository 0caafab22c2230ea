/** Reads a JSON value as a `T`, and turns a `T` back into a JSON value. A failing read throws a `ReadError`. */
export interface Codec<T> {
  read(value: unknown): T
  write(value: T): unknown
}

export type Infer<C> = C extends Codec<infer T> ? T : never

/** A `T` that is to be written. Fields that can be null may be left out, and are then written as null. */
export type Draft<T> = T extends readonly unknown[] | Map<unknown, unknown>
  ? T
  : T extends object
    ? { [K in keyof T as null extends T[K] ? never : K]: T[K] } & {
        [K in keyof T as null extends T[K] ? K : never]?: T[K]
      }
    : T

/** A value could not be read. The message names its field, but never shows the value, which may be private. */
export class ReadError extends Error {
  constructor(
    readonly expected: string,
    readonly path = '',
  ) {
    super(`${path || 'value'} is not ${expected}`)
  }

  static under(key: string | number, error: unknown): unknown {
    if (!(error instanceof ReadError)) return error
    const path = error.path && !error.path.startsWith('[') ? `.${error.path}` : error.path
    return new ReadError(error.expected, typeof key === 'number' ? `[${key}]${path}` : key + path)
  }
}

function primitive<T>(expected: string, accepts: (value: unknown) => boolean): Codec<T> {
  return {
    read(value) {
      if (!accepts(value)) throw new ReadError(expected)
      return value as T
    },
    write: (value) => value,
  }
}

export const int = primitive<number>('an integer', Number.isInteger)
export const num = primitive<number>('a number', (value) => typeof value === 'number')
export const str = primitive<string>('a text', (value) => typeof value === 'string')
export const bool = primitive<boolean>('true or false', (value) => typeof value === 'boolean')

/** Any JSON value. An absent value reads as null. */
// oxlint-disable-next-line typescript/no-explicit-any
export const any: Codec<any> = { read: (value) => value ?? null, write: (value) => value ?? null }

/** An absent or null value reads as null and is written as null. */
export const opt = /* @__NO_SIDE_EFFECTS__ */ <T>(codec: Codec<T>): Codec<T | null> => ({
  read: (value) => (value === undefined || value === null ? null : codec.read(value)),
  write: (value) => (value === undefined || value === null ? null : codec.write(value)),
})

function readEach<T>(codec: Codec<T>, key: string | number, value: unknown): T {
  try {
    return codec.read(value)
  } catch (error) {
    throw ReadError.under(key, error)
  }
}

export const list = /* @__NO_SIDE_EFFECTS__ */ <T>(codec: Codec<T>): Codec<T[]> => ({
  read(value) {
    if (!Array.isArray(value)) throw new ReadError('a list')
    return value.map((element, index) => readEach(codec, index, element))
  },
  write: (value) => value.map((element) => codec.write(element)),
})

function objectOf(value: unknown): Record<string, unknown> {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) throw new ReadError('an object')
  return value as Record<string, unknown>
}

/** An object with any keys, whose values all have the same type. */
export const dict = /* @__NO_SIDE_EFFECTS__ */ <T>(codec: Codec<T>): Codec<Record<string, T>> => ({
  read: (value) =>
    Object.fromEntries(
      Object.entries(objectOf(value)).map(([key, element]) => [key, readEach(codec, key, element)]),
    ),
  write: (value) =>
    Object.fromEntries(Object.entries(value).map(([key, element]) => [key, codec.write(element)])),
})

/** An object whose keys are integers as text, held as a Map. */
export const intMap = /* @__NO_SIDE_EFFECTS__ */ <T>(codec: Codec<T>): Codec<Map<number, T>> => ({
  read: (value) =>
    new Map(
      Object.entries(objectOf(value)).map(([key, element]) => {
        if (!/^-?\d+$/.test(key)) throw new ReadError('an integer key', key)
        return [Number(key), readEach(codec, key, element)]
      }),
    ),
  write: (value) => Object.fromEntries([...value].map(([key, element]) => [key, codec.write(element)])),
})

type Shape = Record<string, Codec<any>> // oxlint-disable-line typescript/no-explicit-any
type Fields<S extends Shape> = { [K in keyof S]: Infer<S[K]> }
type RecordCodec<S extends Shape> = Codec<Fields<S>> & { shape: S }

/** An object with these fields: further keys are dropped. All fields are written, in the order of their declaration. */
/* @__NO_SIDE_EFFECTS__ */
export function record<S extends Shape>(shape: S): RecordCodec<S> {
  const fields = Object.entries(shape)
  return {
    shape,
    read(value) {
      const source = objectOf(value)
      return Object.fromEntries(
        fields.map(([key, codec]) => [key, readEach(codec, key, source[key])]),
      ) as Fields<S>
    },
    write: (value) => Object.fromEntries(fields.map(([key, codec]) => [key, codec.write(value[key])])),
  }
}
