const STORE = 'files'

/** Ends with what the request has brought. */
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
  // The browser may take it away, for want of room.
  opened.addEventListener('close', () => (database = null))
  return opened
}

async function run<T>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  // The next call tries again where it could not be opened.
  const opened = await (database ??= open()).catch((error: unknown) => {
    database = null
    throw error
  })
  return ended(act(opened.transaction(STORE, mode).objectStore(STORE)))
}

/** Records with files in them, which the preferences have no room for. Windows of one address share them. */
export const keptFiles = {
  get: (key: string): Promise<unknown> => run('readonly', (store) => store.get(key)),
  set: (key: string, record: unknown) => run('readwrite', (store) => store.put(record, key)),
  delete: (key: string) => run('readwrite', (store) => store.delete(key)),
  keys: () => run('readonly', (store) => store.getAllKeys()) as Promise<string[]>,
  clear: () => run('readwrite', (store) => store.clear()),
}
