import type { IncomingMessage } from 'node:http'
import { FEMALE, MALE } from '@contract/codes'
import { setting } from '@contract/environment'
import sharp from 'sharp'
import { Content, typeOf } from '../http/content'
import { HttpError } from '../http/body'
import { isMember } from '../account'
import { coverDrawing, episodeData } from '../drama/files'
import { squareDrawing, squareFilmData } from '../feed/pictures'
import { webUser } from '../login/webUser'
import { filmFrame } from '../people/portrait/film'
import { portrait } from '../people/portrait/portrait'
import { DAY, MINUTE, SECOND } from '../time'
import { md5 } from '../api/wire'
import type { World } from '../world'
import { FILES_ROOT } from './root'

export { FILES_ROOT }

/** How long a signed address is valid. Within this time, the app and the browser's cache can use it again. */
const SIGNATURE_LIFE = DAY

/** `size` of an address that asks for a smaller copy: its shorter side, in pixels. */
const SIZES = ['256', '480']

/** How many files stay in memory. */
const HELD = 2000

const DRAMAS = 'dramas/'

const voices = import.meta.glob<string>('../people/voices/*.mp3', { query: '?inline', import: 'default' })
const videos = import.meta.glob<string>('../people/videos/*.mp4', { query: '?inline', import: 'default' })
const films = import.meta.glob<string>('../people/films/*.mp4', { query: '?inline', import: 'default' })
const gifts = import.meta.glob<string>('../gifts/{pictures,effects}/*.{webp,svga}', {
  query: '?url&inline',
  import: 'default',
})
const drawings = import.meta.glob<string>('./pictures/**/*.svg', {
  query: '?raw',
  import: 'default',
  eager: true,
})

export const defaultAvatar = (sex: number) =>
  `${FILES_ROOT}system/avatar_${sex === FEMALE ? 'female' : 'male'}.svg`
export const logo = `${FILES_ROOT}system/logo.svg`
export const pictureOf = (userId: number, scene: number) => `${FILES_ROOT}people/${userId}/${scene}.webp`
export const voiceAddress = (name: string) => `${FILES_ROOT}voices/${name}.mp3`

/** The video on a person's page; null for most people. */
export const videoOf = (userId: number) =>
  `../people/videos/${userId}.mp4` in videos ? `${FILES_ROOT}videos/${userId}.mp4` : null

/** A woman's video for the wall of videos, and its cover; null for people without one. */
export const filmOf = (userId: number) =>
  `../people/films/${userId}.mp4` in films
    ? { film: `${FILES_ROOT}films/${userId}.mp4`, cover: `${FILES_ROOT}films/${userId}.webp` }
    : null

const decoded = (dataUrl?: string) =>
  dataUrl && Buffer.from(dataUrl.slice(dataUrl.indexOf(',') + 1), 'base64')

/** Turns an SVG drawing into a photo. Lists would be slow if the browser had to draw dozens of portraits itself. */
const photo = (drawing: string) => sharp(Buffer.from(drawing)).webp({ effort: 2 }).toBuffer()

/** The stored files. Portraits and other photos are drawn when they are first requested. */
export class Files {
  /** Files by path. If a picture is requested several times at the same moment, it is drawn only once. */
  readonly #held = new Map<string, Promise<Content | null>>()
  /** Smaller copies of photos for rows and cards, by the length of the shorter side. */
  readonly #copies = new WeakMap<Content, Map<number, Promise<Content>>>()

  constructor(private readonly world: World) {}

  async get({ pathname, searchParams }: URL, request: IncomingMessage): Promise<Content | null> {
    this.#checkSignature(pathname, searchParams)
    const path = pathname.slice(FILES_ROOT.length)
    if (path.startsWith(DRAMAS)) this.#checkMembership(path.slice(DRAMAS.length), request)
    const content = await this.#find(path)
    const isPhoto = /^(people|uploads|square)\//.test(path) && content?.type.startsWith('image/')
    const size = searchParams.get('size') ?? ''
    return content && isPhoto && SIZES.includes(size) ? this.#reduce(content, Number(size)) : content
  }

  #find(path: string): Promise<Content | null> | Content | null {
    if (path.startsWith('uploads/')) return this.world.uploads.get(path)
    const content = this.#held.get(path) ?? this.#read(path)
    this.#held.set(path, content)
    if (this.#held.size > HELD) this.#held.delete(this.#held.keys().next().value!)
    return content
  }

  /** A smaller copy of a photo, or the photo itself if it cannot be read. */
  #reduce(photo: Content, side: number): Promise<Content> {
    const copies = this.#copies.get(photo) ?? new Map<number, Promise<Content>>()
    this.#copies.set(photo, copies)
    let copy = copies.get(side)
    if (!copy) {
      const size = { width: side, height: side, fit: 'outside', withoutEnlargement: true } as const
      const body = sharp(photo.body).rotate().resize(size).webp({ effort: 2 }).toBuffer()
      copy = body.then(
        (body) => new Content('image/webp', body, photo.cache),
        () => photo,
      )
      copies.set(side, copy)
    }
    return copy
  }

  async #read(path: string): Promise<Content | null> {
    const body = await this.#make(path)
    if (body !== undefined)
      return new Content(typeOf(path), Buffer.from(body), 'private, max-age=86400, immutable')
    this.#held.delete(path)
    return null
  }

  #checkSignature(pathname: string, query: URLSearchParams): void {
    const path = pathname.replaceAll(FILES_ROOT, '')
    const time = query.get('t') ?? ''
    const age = this.world.now() - Number(time) * SECOND
    const holds = query.get('sign') === md5(setting('FILES_KEY') + path + time)
    if (!holds || !(age < SIGNATURE_LIFE && age > -5 * MINUTE))
      throw new HttpError(403, 'the address is not signed')
  }

  #checkMembership(episode: string, request: IncomingMessage): void {
    if (!this.world.dramas.isForMembers(episode)) return
    const user = webUser(this.world, request)
    if (!user || !isMember(user, this.world.now())) throw new HttpError(403, 'for members only')
  }

  async #make(path: string): Promise<string | Buffer | undefined> {
    const [folder, name = '', scene] = path.split(/[/.]/)
    if (folder === 'system') return drawings[`./pictures/${name}.svg`]
    if (folder === 'gifts') return decoded(await gifts[`../gifts/pictures/${name}.webp`]?.())
    if (folder === 'effects') return decoded(await gifts[`../gifts/effects/${name}.svga`]?.())
    if (['stickers', 'frames', 'bubbles', 'banners', 'tasks'].includes(folder!))
      return drawings[`./pictures/${path}`]
    if (folder === 'voices') return decoded(await voices[`../people/voices/${name}.mp3`]?.())
    if (folder === 'videos') return decoded(await videos[`../people/videos/${name}.mp4`]?.())
    if (folder === 'square') return this.#square(name, path.endsWith('.mp4'))
    if (folder === 'dramas') return this.#drama(path.slice(DRAMAS.length))
    if (folder === 'films' && scene === 'webp' && filmOf(Number(name)))
      return photo(filmFrame(Number(name), FEMALE, 0))
    if (folder === 'films') return decoded(await films[`../people/films/${name}.mp4`]?.())
    const person = folder === 'people' ? this.world.accounts.get(Number(name)) : undefined
    const number = Number(scene)
    if (!person || !Number.isInteger(number) || number < 0 || number > 20) return undefined
    return photo(portrait(person.id, person.sex === FEMALE ? FEMALE : MALE, number))
  }

  async #square(name: string, isFilm: boolean): Promise<string | Buffer | undefined> {
    if (isFilm) return decoded(await squareFilmData(name))
    const drawing = squareDrawing(name)
    return drawing && photo(drawing)
  }

  async #drama(path: string): Promise<string | Buffer | undefined> {
    const cover = coverDrawing(path)
    return cover ? photo(cover) : decoded(await episodeData(path))
  }
}
