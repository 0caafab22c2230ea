const STORE = 'files'

/** Resolves with the result of the request. */
const ended = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result))
    request.addEventListener('error', () => reject(request.error ?? new Error('files not kept')))
  })

let database: Promise<IDBDatabase> | null = null

async function open(): Promise<IDBDatabase> {
  const opening = indexedDB.open('kivora')
  opening.addEventListener('upgradeneeded', () => opening.result.createObjectStore(STORE))
  const opened = await ended(opening)
  // The browser may close the database, for instance to free storage. It is opened again when it is next needed.
  opened.addEventListener('close', () => (database = null))
  return opened
}

async function run<T>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  // If the database cannot be opened, the next access tries again.
  const opened = await (database ??= open()).catch((error: unknown) => {
    database = null
    throw error
  })
  return ended(act(opened.transaction(STORE, mode).objectStore(STORE)))
}

/** Stores records that contain files, for which `preferences` has no room. All windows of this origin share them. */
export const keptFiles = {
  get: (key: string): Promise<unknown> => run('readonly', (store) => store.get(key)),
  set: (key: string, record: unknown) => run('readwrite', (store) => store.put(record, key)),
  delete: (key: string) => run('readwrite', (store) => store.delete(key)),
  keys: () => run('readonly', (store) => store.getAllKeys()) as Promise<string[]>,
  clear: () => run('readwrite', (store) => store.clear()),
}
