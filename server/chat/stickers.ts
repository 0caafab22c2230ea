import { FILES_ROOT } from '../media/files'

const PACK_SIZE = 12

const PACKS = [
  { type: 1, name: 'cat' },
  { type: 2, name: 'radish' },
]

const addressOf = (pack: string, number: number) => `${FILES_ROOT}stickers/${pack}/${number}.svg`

export const stickerPacks = PACKS.map(({ type, name }) => ({
  type,
  // The app shows the picture at this address on the pack's tab.
  title: addressOf(name, 1),
  list: Array.from({ length: PACK_SIZE }, (_, index) => ({
    id: type * 100 + index + 1,
    icon: addressOf(name, index + 1),
  })),
}))

const addresses = new Map(stickerPacks.flatMap(({ list }) => list.map(({ id, icon }) => [id, icon] as const)))

export const stickerAddress = (id: number): string | undefined => addresses.get(id)
