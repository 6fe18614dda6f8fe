/** Where versions before the service kept drafts stored them. */
const DATABASE = 'dovrane-drafts';
const STORE = 'drafts';

/** The drafts that an earlier version left in this browser; never rejects and changes nothing. */
export async function readOldLocalDrafts(): Promise<unknown[]> {
  try {
    const database = await openExisting();
    if (!database) return [];
    try {
      return database.objectStoreNames.contains(STORE) ? await readAll(database) : [];
    } finally {
      database.close();
    }
  } catch {
    return []; // A browser without the database, or with one that cannot be read, has no old drafts.
  }
}

function openExisting(): Promise<IDBDatabase | null> {
  return new Promise((resolve) => {
    const request = indexedDB.open(DATABASE);
    // Only a database that does not exist yet is upgraded: it must not come to exist.
    request.addEventListener('upgradeneeded', () => request.transaction?.abort());
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', (event) => {
      event.preventDefault();
      resolve(null);
    });
    request.addEventListener('blocked', () => resolve(null));
  });
}

function readAll(database: IDBDatabase): Promise<unknown[]> {
  return new Promise((resolve, reject) => {
    const request = database.transaction(STORE, 'readonly').objectStore(STORE).getAll();
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error));
  });
}
