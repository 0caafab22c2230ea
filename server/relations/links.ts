/** Links from one user to another, for example from a fan to the person whom the fan follows. */
export class Links {
  readonly #from = new Map<number, Set<number>>()
  readonly #to = new Map<number, Set<number>>()

  /** False if the link existed already. */
  add(from: number, to: number): boolean {
    if (this.has(from, to)) return false
    open(this.#from, from).add(to)
    open(this.#to, to).add(from)
    return true
  }

  remove(from: number, to: number): void {
    this.#from.get(from)?.delete(to)
    this.#to.get(to)?.delete(from)
  }

  /** Removes all links from and to a user. */
  forget(id: number): void {
    for (const to of this.from(id)) this.remove(id, to)
    for (const from of this.to(id)) this.remove(from, id)
  }

  has(from: number, to: number): boolean {
    return this.#from.get(from)?.has(to) ?? false
  }

  from(id: number): ReadonlySet<number> {
    return this.#from.get(id) ?? new Set()
  }

  to(id: number): ReadonlySet<number> {
    return this.#to.get(id) ?? new Set()
  }
}

function open(map: Map<number, Set<number>>, key: number): Set<number> {
  let set = map.get(key)
  if (!set) map.set(key, (set = new Set()))
  return set
}
