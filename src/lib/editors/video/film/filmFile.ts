import { BufferTarget, StreamTarget, type Target } from 'mediabunny';

/** Where a film is written while it is made. */
interface FilmFile {
  target: Target;
  /** The film, once all is written. */
  read: () => Promise<Blob>;
  /** Gives its room back; nobody can read the film after that. */
  remove: () => void;
}

const FOLDER = 'films';
const WRITTEN_AT_ONCE = 2 ** 20;

/**
 * A file in the browser's own store on this device: an hour of film does not fit into memory. What a page has
 * written is there for as long as the page is, unless somebody removes it before.
 */
export async function createFilmFile(type: string): Promise<FilmFile> {
  try {
    return await createStoredFile(type);
  } catch (failure) {
    // Private windows and older browsers have no such store.
    console.info('[video-editor] written in memory', failure);
    const target = new BufferTarget();
    const read = async () => new Blob([target.buffer ?? new ArrayBuffer()], { type });
    return { target, read, remove: () => {} };
  }
}

async function createStoredFile(type: string): Promise<FilmFile> {
  const store = await navigator.storage.getDirectory();
  const folder = await store.getDirectoryHandle(FOLDER, { create: true });
  await removeLeftovers(folder);
  const name = crypto.randomUUID();
  const release = await hold(name);
  const remove = () => {
    release();
    folder.removeEntry(name).catch((failure: unknown) => console.warn('[video-editor]', failure));
  };
  try {
    const file = await folder.getFileHandle(name, { create: true });
    const target = new StreamTarget(await file.createWritable(), {
      chunked: true,
      chunkSize: WRITTEN_AT_ONCE,
    });
    const read = async () => {
      const written = await file.getFile();
      return written.slice(0, written.size, type);
    };
    return { target, read, remove };
  } catch (failure) {
    remove();
    throw failure;
  }
}

const lockOf = (name: string) => `film:${name}`;

/** Keeps a film from being taken for a leftover. A page that is closed lets go of it by itself. */
function hold(name: string): Promise<() => void> {
  return new Promise((resolve, reject) => {
    const keep = () => new Promise<void>((release) => resolve(release));
    navigator.locks.request(lockOf(name), keep).catch(reject);
  });
}

/** Of pages that are gone. */
async function removeLeftovers(folder: FileSystemDirectoryHandle): Promise<void> {
  for await (const name of folder.keys()) {
    await navigator.locks.request(lockOf(name), { ifAvailable: true }, async (lock) => {
      if (lock) await folder.removeEntry(name);
    });
  }
}
